import { CustomComponentsKeys } from '../../../config/CustomComponentsProvider';
import { withComponentOverride } from '../../../ui/withComponentOverride';
import { OrgItemArticlesList, type OrgItemArticlesProps } from './OrgItemArticlesList';

function CoreOrgItemArticles(props: OrgItemArticlesProps) {
  return <OrgItemArticlesList {...props} />;
}
CoreOrgItemArticles.displayName = CustomComponentsKeys.OrgItemArticles;

export const OrgItemArticles = withComponentOverride(CoreOrgItemArticles);
