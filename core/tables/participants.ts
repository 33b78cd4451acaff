import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type ChatSection, idsWhere, put, removeIds, startsWithSession } from './chatSection';
import { discussionRemoved } from './dialogs';
import { dictionary } from './dictionary';

export type Participant = {
  /** The person's external id on the platform. */
  id: string;
  discussionId: string;
  jid: string;
  nick: string;
  affiliation?: string;
  role?: string;
  active?: boolean;
  avatar?: { url: string };
};

export type ParticipantsState = ChatSection<Participant>;

export const initialState: ParticipantsState = { ids: [], entities: dictionary() };

type Key = Pick<Participant, 'discussionId' | 'id'>;

/** One person has one record in each discussion. */
const getKey = ({ discussionId, id }: Key) => `${discussionId}::${id}`;

const present = (fields: object) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null && value !== ''));

/** Of a picture the app needs the address; its bytes would be saved once for each discussion. */
const withoutBytes = ({ avatar, ...participant }: Participant): Participant =>
  avatar?.url ? { ...participant, avatar: { url: avatar.url } } : participant;

/** What the news doesn't say stays as it was. A report of what is known changes nothing. */
function mergeParticipant(state: ParticipantsState, reported: Participant, kept: object = {}) {
  const stored = state.entities[getKey(reported)];
  const news = withoutBytes(reported);
  if (!stored) return put(state, getKey(news), news);
  if (news.avatar?.url === stored.avatar?.url) delete news.avatar;
  Object.assign(stored, present(news), present(kept));
}

const slice = createSlice({
  name: 'participants',
  initialState,
  reducers: {
    /** A whole list knows less of each person than a single report does. */
    participantsSet(state, { payload }: PayloadAction<{ participants: Participant[] }>) {
      for (const listed of payload.participants) {
        const { avatar, affiliation, role, active } = state.entities[getKey(listed)] ?? {};
        mergeParticipant(state, listed, { avatar, affiliation, role, active });
      }
    },
    participantAdded(state, { payload }: PayloadAction<{ participant: Participant }>) {
      mergeParticipant(state, payload.participant);
    },
    participantRemoved(state, { payload }: PayloadAction<Key>) {
      removeIds(state, [getKey(payload)]);
    },
  },
  extraReducers: (builder) => {
    builder.addCase(discussionRemoved, (state, { payload }) =>
      removeIds(
        state,
        idsWhere(state, ({ discussionId }) => discussionId === payload.discussionId),
      ),
    );
    startsWithSession(builder, initialState);
  },
});

export const participants = slice.reducer;
export const participantsActions = slice.actions;
