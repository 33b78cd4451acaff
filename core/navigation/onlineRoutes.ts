import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { AccountDeletionValidationModal } from '../account/deletion/AccountDeletionValidationModal';
import { Onboarding } from '../account/notifications/Onboarding';
import { Box } from '../box/Box';
import { BoxHeader } from '../box/components/BoxHeader';
import { ChatInfo } from '../chat/actions/ChatInfo';
import { DiscussionActionMenu } from '../chat/actions/DiscussionActionMenu';
import { EditName } from '../chat/actions/EditName';
import { DestroyDiscussion, LeaveDiscussionPermanently } from '../chat/actions/EndDiscussion';
import { Chat } from '../chat/conversation/Chat';
import { SelectContacts } from '../chat/list/SelectContacts';
import { SearchGifs } from '../composer/gifs/SearchGifs';
import { Bid } from '../events/ads/Bid';
import { EventAnswersModal } from '../events/answers/EventAnswersModal';
import { Calendar } from '../events/calendar/Calendar';
import { BookEvent } from '../events/event/BookEvent';
import { EventDetailsModal } from '../events/event/EventDetailsModal';
import { RepliersModal } from '../events/surveys/RepliersModal';
import { AssigneesModal } from '../events/tasks/AssigneesModal';
import { HomeBottomTab } from '../home/HomeBottomTab';
import { SupportModal } from '../home/SupportModal';
import { NetworkColorPicker } from '../network-creation/icon/NetworkColorPicker';
import { InvitationModal } from '../network-creation/invitations/InvitationModal';
import { NewInvitation } from '../network-creation/invitations/NewInvitation';
import { ManagerPendingValidation } from '../network-creation/steps/ManagerPendingValidation';
import { NewOrg } from '../network-creation/steps/NewOrg';
import { NewIsolatedSphere, NewSphereOrg } from '../network-creation/steps/NewSphere';
import { OrgChoice } from '../network-creation/steps/OrgChoice';
import { SpherePrivacyChoice } from '../network-creation/steps/SpherePrivacyChoice';
import { SpheresCreation } from '../network-creation/steps/SpheresCreation';
import { SphereTypeChoice } from '../network-creation/steps/SphereTypeChoice';
import { Article } from '../orgs/articles/page/Article';
import { Charter } from '../orgs/Charter';
import { PortalBottomTab } from '../orgs/portal/PortalBottomTab';
import { SphereWidgets, SphereWidgetsHeader } from '../orgs/widgets/SphereWidgets';
import { MiniProfileModal } from '../profiles/MiniProfileModal';
import { Profile } from '../profiles/person/Profile';
import { SearchSelectorList } from '../search/SearchSelectorList';
import { SelectorList } from '../search/selection/SelectorList';
import { UnifiedSearchParams } from '../search/settings/UnifiedSearchParams';
import { UnifiedSearch } from '../search/UnifiedSearch';
import { JoinNetworkModal } from '../spheres/joining/JoinNetworkModal';
import { JoinPublicSphere } from '../spheres/joining/JoinPublicSphere';
import { SpherePicker } from '../spheres/joining/SpherePicker';
import { BlockModal } from '../spheres/moderation/BlockModal';
import { ReportModal } from '../spheres/moderation/ReportModal';
import { NewMessage } from '../spheres/newPost/NewMessage';
import { ReactionModal } from '../spheres/reactions/ReactionModal';
import { SphereResumeModal } from '../spheres/resume/SphereResumeModal';
import { SphereBottomTab } from '../spheres/SphereBottomTab';
import { SphereHeader } from '../spheres/SphereHeader';
import { Thread } from '../thread/Thread';
import { ThreadHeader } from '../thread/ThreadHeader';
import { AbortForm } from '../ui/dialogs/AbortForm';
import { ActionMenu } from '../ui/dialogs/ActionMenu';
import { Alert } from '../ui/dialogs/Alert';
import { CancelProfileEdition } from '../ui/dialogs/CancelProfileEdition';
import { CopyToClipBoard } from '../ui/dialogs/CopyToClipBoard';
import { MoreInfo } from '../ui/dialogs/MoreInfo';
import { PasswordValidationModal } from '../ui/dialogs/PasswordValidationModal';
import { SelectMenuModal } from '../ui/dialogs/SelectMenuModal';
import { SelectNewUser } from '../ui/dialogs/SelectNewUser';
import { SelectPicker } from '../ui/dialogs/SelectPicker';
import { ValidationModal } from '../ui/dialogs/ValidationModal';
import { ExternalLink } from '../ui/links/ExternalLink';
import { PhotoViewerModal } from '../ui/media/PhotoViewerModal';
import { VideoPreviewerModal } from '../ui/media/VideoPreviewerModal';
import {
  back,
  backFromEdgeOnly,
  baseHeader,
  card,
  chatHeader,
  closeCross,
  compactBaseHeader,
  compactHomeHeader,
  dialog,
  fullScreenModal,
  greyBack,
  header,
  modal,
  questionHeader,
  quickDialog,
  viewer,
} from '../ui/routes/routeOptions';
import type { OnlineRoutes } from './routeParams';

type OnlineRoute = {
  /** Called when the route first opens: until then a start doesn't pay for the screen's code. */
  // biome-ignore lint/suspicious/noExplicitAny: each screen names its own record
  getScreen: () => ComponentType<any>;
  /** How it is presented, and its header if it has one; later entries win. */
  options: NativeStackNavigationOptions[];
  /** The key of its title. */
  title?: string;
};

const route = (
  getScreen: OnlineRoute['getScreen'],
  options: OnlineRoute['options'],
  title?: string,
): OnlineRoute => ({ getScreen, options, title });

const sphereHeader = header(SphereHeader);
const wizardStep = [card, baseHeader, greyBack];
const sphereScreen = [card, sphereHeader, back];
const compactSphereScreen = [card, header(SphereHeader, { compact: true }), back];

/** Every screen of a signed-in user. */
export const onlineRoutes: Record<keyof OnlineRoutes, OnlineRoute> = {
  HomeBottomTab: route(() => HomeBottomTab, [card]),
  PortalBottomTab: route(() => PortalBottomTab, [card]),
  SphereBottomTab: route(() => SphereBottomTab, [card]),
  Thread: route(() => Thread, [card, backFromEdgeOnly, header(ThreadHeader), back]),
  Calendar: route(() => Calendar, sphereScreen, 'sphereTools-calendar'),
  Chat: route(() => Chat, [card, chatHeader, back]),
  ChatInfo: route(() => ChatInfo, [card, baseHeader, back]),
  NewMessage: route(() => NewMessage, compactSphereScreen),
  ExternalLink: route(() => ExternalLink, sphereScreen),
  NewInvitation: route(() => NewInvitation, compactSphereScreen, 'addMembers-nav-title'),
  Box: route(() => Box, [card, header(BoxHeader), back], 'sphereTools-box-tool-name'),
  SphereWidgets: route(
    () => SphereWidgets,
    [card, header(SphereWidgetsHeader), back],
    'sphereTools-widgets',
  ),
  Article: route(() => Article, sphereScreen, 'article'),
  SelectContacts: route(() => SelectContacts, [card, compactBaseHeader, back], 'discussions-new'),
  Profile: route(() => Profile, [modal]),
  Onboarding: route(() => Onboarding, [fullScreenModal]),
  NetworkColorPickerModal: route(() => NetworkColorPicker, [modal]),
  SearchGifs: route(() => SearchGifs, [modal, sphereHeader], 'common-attach-gif'),
  InvitationModal: route(() => InvitationModal, [modal]),
  SupportFormModal: route(() => SupportModal, [modal, compactHomeHeader]),
  EditDiscussionNameModal: route(
    () => EditName,
    [modal, questionHeader, closeCross],
    'discussions-edit-topic-title',
  ),
  SelectorList: route(() => SelectorList, [modal, questionHeader]),
  SearchSelectorList: route(() => SearchSelectorList, [modal, questionHeader]),
  SphereTypeChoice: route(() => SphereTypeChoice, wizardStep),
  NewIsolatedSphere: route(() => NewIsolatedSphere, wizardStep),
  NewOrg: route(() => NewOrg, wizardStep),
  OrgChoice: route(() => OrgChoice, wizardStep),
  SpheresCreation: route(() => SpheresCreation, wizardStep),
  NewSphereOrg: route(() => NewSphereOrg, wizardStep),
  SpherePrivacyChoice: route(() => SpherePrivacyChoice, wizardStep),
  ManagerPendingValidation: route(() => ManagerPendingValidation, [card, baseHeader]),
  PhotoViewerModal: route(() => PhotoViewerModal, [viewer]),
  VideoPreviewerModal: route(() => VideoPreviewerModal, [viewer]),
  ActionMenuModal: route(() => ActionMenu, [quickDialog]),
  DiscussionActionMenuModal: route(() => DiscussionActionMenu, [quickDialog]),
  SelectMenuModal: route(() => SelectMenuModal, [quickDialog]),
  SphereResumeModal: route(() => SphereResumeModal, [dialog]),
  ReportModal: route(() => ReportModal, [dialog]),
  BlockModal: route(() => BlockModal, [dialog]),
  MiniProfileModal: route(() => MiniProfileModal, [dialog]),
  ReactionModal: route(() => ReactionModal, [dialog]),
  RepliersModal: route(() => RepliersModal, [dialog]),
  BookEventModal: route(() => BookEvent, [dialog]),
  EventAnswersModal: route(() => EventAnswersModal, [dialog]),
  SelectPickerModal: route(() => SelectPicker, [dialog]),
  AssigneesModal: route(() => AssigneesModal, [dialog]),
  BidModal: route(() => Bid, [dialog]),
  CopyToClipboardModal: route(() => CopyToClipBoard, [dialog]),
  EventDetailsModal: route(() => EventDetailsModal, [dialog]),
  AlertModal: route(() => Alert, [dialog]),
  CharterModal: route(() => Charter, [dialog]),
  JoinNetworkRequest: route(() => JoinNetworkModal, [dialog]),
  JoinPublicSphereModal: route(() => JoinPublicSphere, [dialog]),
  SpherePickerModal: route(() => SpherePicker, [dialog]),
  MoreInfoModal: route(() => MoreInfo, [dialog]),
  CancelProfileEditionModal: route(() => CancelProfileEdition, [dialog]),
  ValidationModal: route(() => ValidationModal, [dialog]),
  PasswordValidationModal: route(() => PasswordValidationModal, [dialog]),
  AccountDeletionValidationModal: route(() => AccountDeletionValidationModal, [dialog]),
  AbortFormModal: route(() => AbortForm, [dialog]),
  DestroyDiscussionModal: route(() => DestroyDiscussion, [dialog]),
  LeaveDiscussionPermanentlyModal: route(() => LeaveDiscussionPermanently, [dialog]),
  SelectNewUserModal: route(() => SelectNewUser, [dialog]),
  UnifiedSearch: route(() => UnifiedSearch, [card]),
  UnifiedSearchParams: route(
    () => UnifiedSearchParams,
    [card, compactBaseHeader, greyBack],
    'common-search-params',
  ),
};

/** Whether a route is no card but a dialog, a sheet or a viewer; with `as`, one of that presentation. */
export const isPresented = (name: string, as?: string) =>
  onlineRoutes[name as keyof OnlineRoutes]?.options.some(({ presentation }) =>
    as ? presentation === as : presentation,
  );
