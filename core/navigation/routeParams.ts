import type { NavigatorScreenParams } from '@react-navigation/native';
import type { BoxRouteParams } from '../box/openBox';
import type { DiscussionActionMenuRouteParams } from '../chat/actions/DiscussionActionMenu';
import type { ChatRouteParams, DiscussionRouteParams } from '../chat/openChat';
import type { SearchGifsRouteParams } from '../composer/gifs/openGifSearch';
import type { BidRouteParams } from '../events/ads/Bid';
import type { EventAnswersRouteParams } from '../events/answers/EventAnswersModal';
import type { CalendarRouteParams } from '../events/calendar/openCalendar';
import type { BookEventRouteParams } from '../events/event/BookEvent';
import type { EventDetailsParams } from '../events/event/EventDetailsModal';
import type { RepliersRouteParams } from '../events/surveys/RepliersModal';
import type { AssigneesRouteParams } from '../events/tasks/AssigneesModal';
import type { SupportFormRouteParams } from '../home/SupportModal';
import type { NetworkColorPickerRouteParams } from '../network-creation/icon/NetworkColorPicker';
import type { InvitationModalRouteParams } from '../network-creation/invitations/InvitationModal';
import type { NewInvitationRouteParams } from '../network-creation/invitations/NewInvitation';
import type { NetworkCreationStepRouteParams } from '../network-creation/types';
import type { CharterModalRouteParams } from '../orgs/Charter';
import type { ArticleRouteParams } from '../orgs/openArticle';
import type { PortalTabsParams } from '../orgs/openPortal';
import type { SphereWidgetsRouteParams } from '../orgs/widgets/SphereWidgets';
import type { MiniProfileRouteParams } from '../profiles/MiniProfileModal';
import type { ProfileRouteParams } from '../profiles/openProfile';
import type { EditProfileRouteParams } from '../profiles/own/EditProfile';
import type { SearchSelectorListParams } from '../search/SearchSelectorList';
import type { SelectorListParams } from '../search/selection/SelectorList';
import type { UnifiedSearchParamsRouteParams } from '../search/settings/UnifiedSearchParams';
import type { UnifiedSearchRouteParams } from '../search/UnifiedSearch';
import type { JoinNetworkRequestRouteParams } from '../spheres/joining/JoinNetworkModal';
import type { JoinPublicSphereModalRouteParams } from '../spheres/joining/JoinPublicSphere';
import type { SpherePickerModalRouteParams } from '../spheres/joining/SpherePicker';
import type { BlockModalRouteParams, ReportModalRouteParams } from '../spheres/moderation/targets';
import type { NewMessageRouteParams } from '../spheres/newPost/NewMessage';
import type { SphereTabsParams } from '../spheres/openSphere';
import type { ReactionModalRouteParams } from '../spheres/reactions/ReactionModal';
import type { SphereResumeRouteParams } from '../spheres/resume/SphereResumeModal';
import type { ThreadRouteParams } from '../thread/openThread';
import type { AbandonChangesRouteParams } from '../ui/dialogs/AbandonChanges';
import type { ActionMenuRouteParams } from '../ui/dialogs/ActionMenu';
import type { AlertModalRouteParams } from '../ui/dialogs/Alert';
import type { CopyToClipboardRouteParams } from '../ui/dialogs/CopyToClipBoard';
import type { MoreInfoRouteParams } from '../ui/dialogs/MoreInfo';
import type { PasswordValidationRouteParams } from '../ui/dialogs/PasswordValidationModal';
import type { SelectMenuRouteParams } from '../ui/dialogs/SelectMenuModal';
import type { SelectNewUserRouteParams } from '../ui/dialogs/SelectNewUser';
import type { SelectPickerRouteParams } from '../ui/dialogs/SelectPicker';
import type { ValidationModalRouteParams } from '../ui/dialogs/ValidationModal';
import type { ExternalLinkRouteParams } from '../ui/links/ExternalLink';
import type { PhotoViewerRouteParams } from '../ui/media/PhotoViewerModal';
import type { VideoPreviewerRouteParams } from '../ui/media/VideoPreviewerModal';

/** A route that holds a navigator of its own: the inner route to open, and its record. */
type Nested = NavigatorScreenParams<Record<string, object | undefined>>;

/** The routes of a signed-in user, each with the record it takes. */
export type OnlineRoutes = {
  HomeBottomTab: Nested | undefined;
  PortalBottomTab: PortalTabsParams;
  SphereBottomTab: SphereTabsParams;
  Calendar: CalendarRouteParams;
  Thread: ThreadRouteParams;
  Chat: ChatRouteParams;
  ChatInfo: DiscussionRouteParams;
  NewMessage: NewMessageRouteParams;
  ExternalLink: ExternalLinkRouteParams;
  NewInvitation: NewInvitationRouteParams;
  Box: BoxRouteParams;
  SphereWidgets: SphereWidgetsRouteParams;
  Article: ArticleRouteParams;
  SelectContacts: undefined;
  Profile: ProfileRouteParams;
  Onboarding: Nested;
  NetworkColorPickerModal: NetworkColorPickerRouteParams;
  SearchGifs: SearchGifsRouteParams;
  InvitationModal: InvitationModalRouteParams;
  SupportFormModal: SupportFormRouteParams;
  EditDiscussionNameModal: DiscussionRouteParams;
  SelectorList: SelectorListParams;
  SearchSelectorList: SearchSelectorListParams;
  SphereTypeChoice: undefined;
  NewIsolatedSphere: NetworkCreationStepRouteParams;
  NewOrg: undefined;
  OrgChoice: NetworkCreationStepRouteParams;
  SpheresCreation: NetworkCreationStepRouteParams;
  NewSphereOrg: NetworkCreationStepRouteParams;
  SpherePrivacyChoice: undefined;
  ManagerPendingValidation: undefined;
  PhotoViewerModal: PhotoViewerRouteParams;
  VideoPreviewerModal: VideoPreviewerRouteParams;
  ActionMenuModal: ActionMenuRouteParams;
  DiscussionActionMenuModal: DiscussionActionMenuRouteParams;
  SelectMenuModal: SelectMenuRouteParams;
  SphereResumeModal: SphereResumeRouteParams;
  ReportModal: ReportModalRouteParams;
  BlockModal: BlockModalRouteParams;
  MiniProfileModal: MiniProfileRouteParams;
  ReactionModal: ReactionModalRouteParams;
  RepliersModal: RepliersRouteParams;
  BookEventModal: BookEventRouteParams;
  EventAnswersModal: EventAnswersRouteParams;
  SelectPickerModal: SelectPickerRouteParams;
  AssigneesModal: AssigneesRouteParams;
  BidModal: BidRouteParams | undefined;
  CopyToClipboardModal: CopyToClipboardRouteParams;
  EventDetailsModal: EventDetailsParams;
  AlertModal: AlertModalRouteParams;
  CharterModal: CharterModalRouteParams;
  JoinNetworkRequest: JoinNetworkRequestRouteParams;
  JoinPublicSphereModal: JoinPublicSphereModalRouteParams;
  SpherePickerModal: SpherePickerModalRouteParams;
  MoreInfoModal: MoreInfoRouteParams | undefined;
  CancelProfileEditionModal: AbandonChangesRouteParams;
  ValidationModal: ValidationModalRouteParams;
  PasswordValidationModal: PasswordValidationRouteParams;
  AccountDeletionValidationModal: undefined;
  AbortFormModal: AbandonChangesRouteParams;
  DestroyDiscussionModal: DiscussionRouteParams;
  LeaveDiscussionPermanentlyModal: DiscussionRouteParams;
  SelectNewUserModal: SelectNewUserRouteParams;
  UnifiedSearch: UnifiedSearchRouteParams;
  UnifiedSearchParams: UnifiedSearchParamsRouteParams;
};

/** The routes of the account tab. */
type AccountRoutes = {
  Account: undefined;
  MyAccount: undefined;
  PersonalInformations: undefined;
  Emails: undefined;
  DeleteAccount: undefined;
  Notifications: undefined;
  EmailFrequencyAccount: undefined;
  MyProfiles: undefined;
  AddProfile: undefined;
  EditProfile: EditProfileRouteParams;
  Followers: undefined;
};

/** The one root route shown: its inner route and that route's record. */
type RootRoutes = {
  AuthLoading: undefined;
  Offline: Nested | undefined;
  Purgatory: Nested | undefined;
  Online: Nested | undefined;
};

declare global {
  interface KelvaroRoutes extends OnlineRoutes, AccountRoutes, RootRoutes {}
  namespace ReactNavigation {
    interface RootParamList extends KelvaroRoutes {}
  }
}
