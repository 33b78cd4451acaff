import { combineReducers } from '@reduxjs/toolkit';
import { auth } from '../session/auth';
import { purgatory } from '../session/purgatory';
import { offline } from './outbox';
import { account } from './sections/account';
import { accountV2 } from './sections/accountV2';
import { appli } from './sections/appli';
import { dialogs } from './sections/dialogs';
import { discussions } from './sections/discussions';
import { messaging } from './sections/messaging';
import { notices } from './sections/notices';
import { participants } from './sections/participants';
import { answers } from './tables/answers';
import { articles } from './tables/articles';
import { attachments } from './tables/attachments';
import { badges } from './tables/badges';
import { bids } from './tables/bids';
import { blocked } from './tables/blocked';
import { box } from './tables/box';
import { calendars } from './tables/calendars';
import { charters } from './tables/charters';
import { comments } from './tables/comments';
import { discussion } from './tables/discussion';
import { events } from './tables/events';
import { families } from './tables/families';
import { federations } from './tables/federations';
import { followers } from './tables/followers';
import { forms } from './tables/forms';
import { invitations } from './tables/invitations';
import { members } from './tables/members';
import { orgs } from './tables/orgs';
import { otherProfiles } from './tables/otherProfiles';
import { profiles } from './tables/profiles';
import { profilesV2 } from './tables/profilesV2';
import { questions } from './tables/questions';
import { reactions } from './tables/reactions';
import { repliers } from './tables/repliers';
import { spherePage } from './tables/spherePage';
import { spheres } from './tables/spheres';
import { summary } from './tables/summary';
import { tasks } from './tables/tasks';
import { trunes } from './tables/trunes';
import { widgets } from './tables/widgets';
import { ui } from './ui';

/** The whole state: the tables in the first lines, the sections after them, the outbox. */
export const rootReducer = combineReducers({
  answers,
  articles,
  attachments,
  badges,
  bids,
  blocked,
  box,
  calendars,
  charters,
  comments,
  discussion,
  events,
  families,
  federations,
  followers,
  forms,
  invitations,
  members,
  orgs,
  otherProfiles,
  profiles,
  profilesV2,
  questions,
  reactions,
  repliers,
  spherePage,
  spheres,
  summary,
  tasks,
  ui,
  trunes,
  widgets,
  accountV2,
  appli,
  auth,
  dialogs,
  discussions,
  messaging,
  participants,
  purgatory,
  notices,
  account,
  offline,
});

export type RootState = ReturnType<typeof rootReducer>;
