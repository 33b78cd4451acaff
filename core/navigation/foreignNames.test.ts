import { getMailStatus } from '../account/emails/addresses';
import { selectBox } from '../box/selectors';
import { selectDiscussion, selectDiscussions } from '../chat/selectors';
import { createMemoryStore } from '../device/storage/memoryStore';
import { getSpheresActiveSelector } from '../home/selectors';
import { setTranslations } from '../i18n/TranslationProvider';
import { normalizeSummary } from '../orgs/summary';
import { getProfile } from '../profiles/selectors';
import { MESSAGE_STYLE } from '../spheres/card/messageStyle';
import { addSphere } from '../spheres/requests';
import { type AppStore, createAppStore, type RootState } from '../store/store';
import { initialBox } from '../tables/box';
import { dialogsActions } from '../tables/dialogs';
import { discussionsActions } from '../tables/discussions';
import { loadChanged } from '../tables/loads';
import { convertText } from '../text/conversion';
import { STATUS } from '../text/taskStatus';
import { toSuggestions } from '../thread/mentions/requests';

type Kept = {
  put: (store: AppStore, name: string) => unknown;
  /** What is kept of it, or nothing. */
  find: (state: RootState, name: string) => unknown;
  drop?: (store: AppStore, name: string) => unknown;
  isSaved?: false;
};

const { t } = setTranslations({ fr: {}, en: {}, de: {} }, 'fr');
const dialog = { discussionId: 'room', author: { nickName: 'Eve' }, body: '', stamp: '', time: 1 };

const KEPT: Record<string, Kept> = {
  'an added room': {
    put: ({ dispatch }, id) =>
      dispatch(discussionsActions.discussionAdded({ discussion: { id, name: id } })),
    find: (state, id) => selectDiscussion(state, id)?.name,
    drop: ({ dispatch }, discussionId) =>
      dispatch(discussionsActions.discussionRemoved({ discussionId })),
  },
  'a listed room': {
    put: ({ dispatch }, id) => {
      dispatch(discussionsActions.discussionOpen({ discussionId: id }));
      dispatch(discussionsActions.discussionsSet({ discussions: [{ id, name: id }] }));
    },
    find: (state, name) => selectDiscussions(state).find(({ id }) => id === name)?.name,
  },
  'a message': {
    put: ({ dispatch }, id) => dispatch(dialogsActions.dialogAdded({ dialog: { ...dialog, id } })),
    find: ({ dialogs }, id) => dialogs.entities[id] && id,
    drop: ({ dispatch }, id) => dispatch(dialogsActions.tempDialogRemoved({ id })),
  },
  'a sphere of the home': {
    put: ({ dispatch }, id) => {
      const sphere = { external_id: id, name: id };
      normalizeSummary({ categories: [{ id: 1, spheres: [sphere] }] })(dispatch as never);
      dispatch({ type: 'SUCCESS_ACTIVE_SPHERE', payload: [sphere, { external_id: 'valueOf' }] });
    },
    find: (state) => getSpheresActiveSelector(state).at(-1)?.name,
  },
  'a joined sphere': {
    put: ({ dispatch }, id) => dispatch(addSphere({ external_id: id, name: id })),
    find: ({ spheres }, id) => spheres.byId[id]?.name,
    drop: ({ dispatch }, id) =>
      dispatch({ type: 'LEAVE_ORG_SUCCESS', meta: { id: 1, spheresExtId: [id] } }),
  },
  "one's profile in a sphere": {
    put: ({ dispatch }, id) => dispatch({ type: 'ADD_PROFILE', id, entity: { [id]: { id } } }),
    find: (state, id) => (Object.keys(getProfile(state, id)).length > 0 ? id : undefined),
  },
  "a sphere's box": {
    put: ({ dispatch }, id) => dispatch({ type: 'ADD_BOX_START', meta: { of: id } }),
    find: (state, id) => (selectBox(state, id) === initialBox ? undefined : id),
    isSaved: false,
  },
  'a load': {
    put: ({ dispatch }, name) => dispatch(loadChanged(name, 'done')),
    find: ({ loads }, name) => loads[name] && name,
    isSaved: false,
  },
};

const LOOKED_UP: Record<string, (name: string) => unknown> = {
  "a task's status": (name) => STATUS[name],
  "a post's style": (name) => MESSAGE_STYLE[name],
  "an address's status": (name) => getMailStatus(name as never),
  'a text': (name) => t(name, { defaultValue: '' }) || undefined,
};

const builtIns = () => [Object.prototype, Object, Object.prototype.toString].flatMap(Object.keys);

describe.each(['__proto__', 'constructor', 'toString'])('somebody chooses the name %j', (name) => {
  afterEach(() => expect(builtIns()).toEqual([]));

  test.each(Object.entries(KEPT))('for %s', async (_, { put, find, drop, isSaved = true }) => {
    const storage = createMemoryStore();
    let store = createAppStore({ storage });
    const restart = async () => {
      await Promise.resolve();
      store = createAppStore({ storage });
    };
    expect(find(store.getState(), name)).toBeUndefined();
    put(store, 'another');
    put(store, name);
    put(store, name);
    expect(find(store.getState(), name)).toBe(name);
    await restart();
    expect(find(store.getState(), name)).toBe(isSaved ? name : undefined);
    if (!drop) return;
    drop(store, name);
    expect(find(store.getState(), name)).toBeUndefined();
    await restart();
    expect(find(store.getState(), name)).toBeUndefined();
  });

  test.each(Object.entries(LOOKED_UP))('for %s, which the app does not know', (_, lookUp) => {
    expect(lookUp(name)).toBeUndefined();
  });

  test('for a sphere in which people are suggested', () => {
    const hits = [{ login: 'ann', profile: { default: { avatar: 'a.png' }, sphere: {} } }];
    expect(toSuggestions({ hits }, name)).toMatchObject([{ person: { avatar: 'a.png' } }]);
  });

  test.each([
    '<div><NAME>word</NAME></div>',
    '<p class="tag NAME">word</p>',
    '<p id="NAME" NAME="NAME">word</p>',
    '<p style="NAME:1px;color:NAME;font-size:NAME;font-weight:NAME;width:1NAME">word</p>',
    '<p style="border:NAME;border-top-width:NAME;font:NAME a;white-space:NAME">word</p>',
    '[word][NAME]\n\n[NAME]: /c',
  ])('in the text %j', (text) => {
    const look = { accent: 'blue', textColor: 'black', roles: [] };
    const nodes = convertText(text.replaceAll('NAME', name), look, t);
    expect(JSON.stringify(nodes)).toContain('word');
    // A function or NaN among the styles would be lost on this way.
    expect(JSON.parse(JSON.stringify(nodes))).toEqual(nodes);
  });
});
