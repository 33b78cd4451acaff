import { combineReducers, createAction, type UnknownAction } from '@reduxjs/toolkit';
import { account } from '../session/account';
import { accountV2 } from '../session/accountV2';
import { auth } from '../session/auth';
import { messaging } from '../session/messaging';
import { notices } from '../session/notices';
import { purgatory } from '../session/purgatory';
import { answers } from '../tables/answers';
import { appli } from '../tables/appli';
import { articles } from '../tables/articles';
import { attachments } from '../tables/attachments';
import { badges } from '../tables/badges';
import { bids } from '../tables/bids';
import { blocked } from '../tables/blocked';
import { box } from '../tables/box';
import { calendars } from '../tables/calendars';
import { charters } from '../tables/charters';
import { comments } from '../tables/comments';
import { type DialogsState, dialogs } from '../tables/dialogs';
import { dictionary } from '../tables/dictionary';
import { discussion } from '../tables/discussion';
import { discussions, initialState as initialDiscussions } from '../tables/discussions';
import type { EntityTable } from '../tables/entityTable';
import { events } from '../tables/events';
import { families } from '../tables/families';
import { federations } from '../tables/federations';
import { followers } from '../tables/followers';
import { forms } from '../tables/forms';
import { invitations } from '../tables/invitations';
import { keptApart } from '../tables/keptApart';
import { loads } from '../tables/loads';
import { members } from '../tables/members';
import { orgs } from '../tables/orgs';
import { otherProfiles } from '../tables/otherProfiles';
import { participants } from '../tables/participants';
import { profiles } from '../tables/profiles';
import { profilesV2 } from '../tables/profilesV2';
import { questions } from '../tables/questions';
import { reactions } from '../tables/reactions';
import { removed } from '../tables/removed';
import { repliers } from '../tables/repliers';
import { spherePage } from '../tables/spherePage';
import { spheres } from '../tables/spheres';
import { summary } from '../tables/summary';
import { tasks } from '../tables/tasks';
import { trunes, type WrittenEntity } from '../tables/trunes';
import { ui } from '../tables/ui';
import { widgets } from '../tables/widgets';
import { offline } from './outbox';

/** The whole state: the tables in the first lines, the sections after them, the outbox. */
const everyKey = combineReducers({
  answers: keptApart(answers),
  articles,
  attachments: keptApart(attachments),
  badges: keptApart(badges),
  bids,
  blocked,
  box: keptApart(box),
  calendars: keptApart(calendars),
  charters,
  comments,
  discussion: keptApart(discussion),
  events,
  families: keptApart(families),
  federations,
  followers,
  forms,
  invitations,
  loads,
  members: keptApart(members),
  orgs,
  otherProfiles: keptApart(otherProfiles),
  profiles,
  profilesV2,
  questions,
  reactions: keptApart(reactions),
  removed,
  repliers,
  spherePage: keptApart(spherePage),
  spheres,
  summary,
  tasks,
  ui,
  trunes,
  widgets: keptApart(widgets),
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

export type RootState = ReturnType<typeof everyKey>;

/** Forgets all that the platform can tell again: not the session, nor what has never been sent. */
export const tablesDropped = createAction('store/tablesDropped');

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  if (!state || !tablesDropped.match(action)) return everyKey(state, action);
  const { auth, blocked, messaging, purgatory, offline } = state;
  const kept = {
    appli: { ...state.appli, fellAt: undefined },
    trunes: keepUnsent(state.trunes),
    comments: keepUnsent(state.comments),
    dialogs: keepUnsentDialogs(state.dialogs),
    discussions: { ...initialDiscussions, begun: state.discussions.begun },
  };
  return everyKey({ auth, blocked, messaging, purgatory, offline, ...kept }, action);
}

function keepUnsent<Written extends WrittenEntity>({ byId, allIds }: EntityTable<Written>) {
  const unsent = allIds.filter((id) => byId[id]?.isTmp);
  return { allIds: unsent, byId: pick(byId, unsent) };
}

function keepUnsentDialogs({ entities, ids }: DialogsState): DialogsState {
  const unsent = ids.filter((id) => entities[id]?.sending);
  return { ids: unsent, entities: pick(entities, unsent) };
}

const pick = <Held>(records: Record<string, Held>, ids: (string | number)[]) =>
  dictionary(Object.fromEntries(ids.flatMap((id) => (records[id] ? [[id, records[id]]] : []))));
