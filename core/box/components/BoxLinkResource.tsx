/*
 * Shows a link of the box as a row with an alias badge and follows it on a press. The target is
 * read from the link's address and decides both the icon and the way: a browser link, a thread, an
 * article, or a file whose download address must be asked for first. Targets that can't be opened
 * end in an alert. A link of unknown kind gets no press handler, which disables its row.
 */
import { useNavigation } from '@react-navigation/native';
import { getErrorMessage } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { openArticle } from '../../orgs/openArticle';
import { openPortalArticle } from '../../orgs/openPortal';
import { getOrgIdSelector } from '../../spheres/selectors';
import { useAppStore } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import type { BoxResourceEntity } from '../../tables/box';
import { openThread } from '../../thread/openThread';
import { useDownloadProgress } from '../../ui/documents/fileCache';
import { useFilePreview } from '../../ui/documents/useFilePreview';
import { extensionOf, getFileIcon } from '../../ui/files';
import { useOpenLink } from '../../ui/links/useOpenLink';
import { openRoute } from '../../ui/routes/openRoute';
import { linkTargetOf, titleOf } from '../entries';
import { fetchResource, resourcePress } from '../requests';
import type { OpenBox } from '../types';
import { BoxRow } from './BoxRow';

type Props = { link: BoxResourceEntity; box: OpenBox; color: string };

const ICONS = {
  outside: 'file-external-link',
  post: 'post',
  article: 'article',
  folder: 'folder',
  unknown: 'file-pages',
};

export function BoxLinkResource({ link, box: { externalId, boxId }, color }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { dispatch, getState } = useAppStore();
  const openLink = useOpenLink();
  const { preview } = useFilePreview(externalId);
  const title = titleOf(link);
  const target = linkTargetOf(link);
  // The key must equal the one `fetchResource` puts into its request, which is why `follow` passes
  // `link.id` there. With another id the row would not turn busy while the address is asked for.
  const isAsking = useIsPressed(resourcePress(boxId, link.id));
  // Without a `finalPath` the path is empty.
  const progress = useDownloadProgress({ title, path: link.finalPath ?? '' }, externalId);

  const refuse = (message: string) => {
    // A refusal may arrive after the user has gone to another screen; the alert would then cover
    // something it has nothing to do with.
    if (navigation.isFocused()) openRoute(navigation, 'AlertModal', { type: 'ERROR', message });
  };

  const follow = () => {
    switch (target.kind) {
      case 'outside':
        return openLink(link.url ?? '', { externalId });
      case 'post': {
        const { externalId: sphere, truneId } = target;
        // The post may lie in another sphere than this box. If the store doesn't hold that sphere,
        // the user is told so and no thread opens.
        if (!getState().spheres.byId[sphere]) return refuse(t('spherePage-error-no-permission'));
        return openThread(navigation, { externalId: sphere, truneId });
      }
      case 'article': {
        // Read at the time of the press. A missing id becomes NaN or 0, both falsy, and the
        // article then opens without the portal.
        const orgId = Number(getOrgIdSelector(getState(), { externalId }));
        if (orgId) return openPortalArticle(navigation, orgId, target.articleId);
        return openArticle(navigation, { articleId: target.articleId, type: 1 });
      }
      case 'folder':
        return refuse(t('error-box-folder-unavailable'));
      case 'file':
        // The request goes out with the code from the address, not with the link's own id, which
        // serves the busy state. The preview starts when the answer brings the path.
        return dispatch(
          fetchResource(boxId, target.code, {
            id: link.id,
            onFound: (path) => preview({ title, path }),
            onRefused: (error) => refuse(getErrorMessage(error, t)),
          }),
        );
    }
  };

  return (
    <BoxRow
      title={title}
      icon={target.kind === 'file' ? getFileIcon(extensionOf(title)).name : ICONS[target.kind]}
      badge={{ icon: 'alias', color }}
      isBusy={isAsking}
      progress={progress}
      onPress={target.kind === 'unknown' ? undefined : follow}
    />
  );
}
