/*
 * Draws a search result according to its type and prepares what a press on it opens: a profile, a
 * box file, a thread or an article. The exported component only picks the variant. People get a
 * PersonCard, while the other variants reduce their data to the props of a SearchCard. Files,
 * posts and comments share one hook for the sphere's label, and articles build the same kind of
 * label from their organization.
 */
import { useNavigation } from '@react-navigation/native';
import { openBox } from '../../box/openBox';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Portal } from '../../orgs/articles/layouts';
import type { NetworkLabelProps } from '../../orgs/NetworkLabel';
import { openArticle } from '../../orgs/openArticle';
import { getThemeColorOrgSelector } from '../../orgs/selectors';
import { openProfile } from '../../profiles/openProfile';
import { useAppSelector } from '../../store/hooks';
import { getColorSelector } from '../../tables/sphereColor';
import { toOneLine } from '../../text/oneLine';
import { baseStyles } from '../../theme/theme';
import { useBlockedLine } from '../../thread/comments/useBlockedLine';
import { openThread } from '../../thread/openThread';
import { getFileIcon } from '../../ui/files';
import { PersonCard } from '../../ui/people/PersonCard';
import { profileContextOf } from '../scopes';
import type { SearchPlace, UnifiedSearchScope } from '../searchParams';
import type {
  ArticleMeta,
  BoxResourceMeta,
  MessageMeta,
  PersonMeta,
  SearchResultMeta,
} from '../searchResults';
import { SearchCard } from './SearchCard';

/** Where the search has looked: a person is shown as they appear there. */
export type SearchContext = SearchPlace & { scope: UnifiedSearchScope };

type Result<Meta> = { title: string; meta: Meta };

/** One result. A press opens what was found, if the result says where that is. */
export function UnifiedSearchListItem(props: Result<SearchResultMeta> & SearchContext) {
  const { title, meta } = props;
  // Each case narrows the type of meta, which is why it is passed by itself, after the spread
  // where there is one. Posts and comments share the default branch.
  switch (meta.type) {
    case 'PERSON':
      return <UnifiedSearchListItemPerson {...props} meta={meta} />;
    case 'ARTICLE':
      return <UnifiedSearchListItemArticle title={title} meta={meta} />;
    case 'BOXRESOURCE':
      return <UnifiedSearchListItemBoxResource title={title} meta={meta} />;
    default:
      return <UnifiedSearchListItemMessageOrComment title={title} meta={meta} />;
  }
}

function UnifiedSearchListItemPerson({
  title,
  meta,
  scope,
  orgId,
  sphereId,
}: Result<PersonMeta> & SearchContext) {
  const navigation = useNavigation();
  const { login, avatar } = meta;
  // The profile depends on where the search looked: a sphere search opens the sphere profile with
  // sphereId as its entity, an organization search the organization profile with orgId as text. A
  // network search opens the public profile, or the organization one on a platform with a gate.
  const open = () =>
    openProfile(navigation, {
      login,
      ...profileContextOf(scope, { orgId, sphereId }),
      enableDiscussion: false,
      moreActionsList: [],
    });
  return (
    <PersonCard
      fullName={title}
      avatar={avatar}
      login={login}
      onPress={open}
      style={baseStyles.ph_m}
    />
  );
}

/** A colour too light to read has a dark form, which the store knows for one's own spheres. */
function useSphereLabel(sphere: MessageMeta['sphere']): NetworkLabelProps {
  const externalId = sphere?.external_id;
  // Runs even when the result has no sphere, since a hook can't be called conditionally.
  const readable = useAppSelector((state) => getColorSelector(state, { externalId }));
  const color = sphere?.color_theme?.hexa;
  // The result's own colour decides whether there is a colour at all. The store's form only
  // replaces it, and for a sphere the store doesn't know, the result's colour is used as it came.
  return { type: 'sphere', label: sphere?.name, color: color && (readable ?? color) };
}

function UnifiedSearchListItemBoxResource({ title, meta }: Result<BoxResourceMeta>) {
  const navigation = useNavigation();
  const { id, created_at, owner, sphere } = meta;
  // A file may come without an extension; the empty text keeps toLowerCase below from failing.
  const ext = meta.ext ?? '';
  const externalId = sphere?.external_id;
  const file = { fileId: String(id), name: title, ext, fromUnifiedSearch: true };
  // The extension is lowered only to find the icon, so "PDF" and "pdf" look alike, while openBox
  // receives it as it came. Without a sphere id there is no box to open, and the row gets no press
  // handler. The label hook sits among the props but still runs on every render, as hooks must.
  return (
    <SearchCard
      iconName={getFileIcon(ext.toLowerCase()).name}
      title={title}
      time={created_at}
      author={owner?.login}
      network={useSphereLabel(sphere)}
      onPress={externalId ? () => openBox(navigation, { externalId, ...file }) : undefined}
    />
  );
}

function UnifiedSearchListItemMessageOrComment({ title, meta }: Result<MessageMeta>) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { timestamp, owner, sphere } = meta;
  const externalId = sphere?.external_id;
  // A thread is opened by its post, so a comment leads to its parent: comment 12 under post 7
  // opens 7, just as post 7 itself does.
  const truneId = meta.type === 'COMMENT' ? meta.parent_id : meta.id;
  // A line from useBlockedLine takes the place of the text, which is otherwise flattened to one
  // line. The hook has to stay on the left of the ??, where it runs on every render; on the right
  // it would be called only sometimes.
  return (
    <SearchCard
      iconName="post"
      title={useBlockedLine(meta) ?? toOneLine(title, t)}
      time={timestamp}
      author={owner?.login}
      network={useSphereLabel(sphere)}
      onPress={externalId ? () => openThread(navigation, { externalId, truneId }) : undefined}
    />
  );
}

function UnifiedSearchListItemArticle({ title, meta }: Result<ArticleMeta>) {
  const navigation = useNavigation();
  const { id: articleId, created_at, creator, organization } = meta;
  const orgId = organization?.id;
  // Looked up even when orgId is undefined, because the hook must run on each render.
  const readable = useAppSelector((state) => getThemeColorOrgSelector(state, { orgId }));
  const color = organization?.color_theme?.hexa;
  const open = () => openArticle(navigation, { articleId, orgId, type: Portal.INTERNAL });
  // An article opens only with its organization's id, which openArticle is given along with the
  // article's own. The label follows the sphere rule: no colour without one in the result, and the
  // store's form first when there is one.
  return (
    <SearchCard
      iconName="article"
      title={title}
      time={created_at}
      author={creator?.login}
      network={{ type: 'org', label: organization?.name, color: color && (readable ?? color) }}
      onPress={orgId ? open : undefined}
    />
  );
}
