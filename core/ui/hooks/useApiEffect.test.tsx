/** @jest-environment jsdom */
import {
  createNavigationContainerRef,
  createNavigatorFactory,
  NavigationContainer,
  type ParamListBase,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import { act, type ReactNode } from 'react';
import { AppRegistry, AppState, type AppStateStatus } from 'react-native';
import type { Gap } from '../../api/gaps';
import { subscribeToSphere } from '../../api/liveUpdates';
import { connectionCheckedAsync } from '../../session/connectionCheck';
import { useApiEffect } from './useApiEffect';

jest.mock('../../session/connectionCheck', () => ({
  connectionCheckedAsync: jest.fn((argument) => argument),
}));
jest.mock('../../store/hooks', () => {
  const dispatch = async (action: unknown) => action;
  return { useAppDispatch: () => dispatch };
});

let endGap: (gap: Gap) => void;
jest.mock('../../store/reachability', () => ({
  useGapEnd: (onEnd: typeof endGap) => {
    endGap = onEnd;
  },
}));

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/** A stack that draws its screens and nothing else. */
function PlainStack(props: { children: ReactNode }) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(StackRouter, props);
  return (
    <NavigationContent>
      {state.routes.map(({ key }) => descriptors[key]?.render())}
    </NavigationContent>
  );
}
const { Navigator, Screen } = createNavigatorFactory(PlainStack)() as unknown as {
  Navigator: typeof PlainStack;
  Screen: (props: { name: string; component: (props: never) => ReactNode }) => ReactNode;
};

const fetches = { posts: jest.fn(), members: jest.fn() };

type Loading = { fetch?: keyof typeof fetches; moments: Parameters<typeof useApiEffect>[1] };

const Empty = () => null;
function LoadingScreen({ route }: { route: { params: Loading } }) {
  const { fetch, moments } = route.params;
  useApiEffect(fetch && fetches[fetch], moments, { component: 'LoadingScreen' });
  return null;
}

const navigation = createNavigationContainerRef<ParamListBase>();
const App = () => (
  <NavigationContainer ref={navigation}>
    <Navigator>
      <Screen name="Below" component={Empty} />
      <Screen name="Loading" component={LoadingScreen} />
      <Screen name="Above" component={Empty} />
    </Navigator>
  </NavigationContainer>
);

AppRegistry.registerComponent('App', () => App);

let app: { unmount: () => void };
let reportAppState: (state: AppStateStatus) => void;

/** Does it and lets everything that follows from it happen. */
const settle = (step: () => void) =>
  act(async () => {
    step();
    await new Promise((resolve) => setTimeout(resolve));
  });

async function show(loading: Loading) {
  const rootTag = document.body.appendChild(document.createElement('div')) as never;
  await settle(() => {
    app = AppRegistry.runApplication('App', { rootTag, initialProps: {} }) as unknown as typeof app;
  });
  await settle(() => navigation.navigate('Loading', loading));
}

async function leaveAppFor(state: AppStateStatus) {
  await settle(() => reportAppState(state));
  await settle(() => reportAppState('active'));
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    reportAppState = listener as typeof reportAppState;
    return { remove: () => {} } as ReturnType<typeof AppState.addEventListener>;
  });
});

afterEach(() => settle(() => app.unmount()));

test('a screen loads once when it is first shown, and each time it is shown again', async () => {
  await show({ fetch: 'posts', moments: { onFirstRender: true, onFocus: true } });
  expect(fetches.posts).toHaveBeenCalledTimes(1);
  await settle(() => navigation.navigate('Above'));
  expect(fetches.posts).toHaveBeenCalledTimes(1);
  await settle(() => navigation.goBack());
  expect(fetches.posts).toHaveBeenCalledTimes(2);
  expect(connectionCheckedAsync).not.toHaveBeenCalled();
});

test('back from the background, the screen in front loads after the session check', async () => {
  await show({ fetch: 'posts', moments: { onActiveState: true } });
  await leaveAppFor('inactive');
  expect(fetches.posts).not.toHaveBeenCalled();
  await leaveAppFor('background');
  expect(connectionCheckedAsync).toHaveBeenCalledTimes(1);
  expect(fetches.posts).toHaveBeenCalledTimes(1);
  await settle(() => navigation.navigate('Above'));
  await leaveAppFor('background');
  expect(fetches.posts).toHaveBeenCalledTimes(1);
});

test('after a gap the screen in front loads, and one that was covered when it shows again', async () => {
  await show({ fetch: 'posts', moments: { onActiveState: true } });
  await settle(() => endGap('network'));
  expect(fetches.posts).toHaveBeenCalledTimes(1);
  await settle(() => navigation.navigate('Above'));
  await settle(() => endGap('press'));
  expect(fetches.posts).toHaveBeenCalledTimes(1);
  await settle(() => navigation.goBack());
  expect(fetches.posts).toHaveBeenCalledTimes(2);
});

test('once the live connection stands, only a screen that listens loads again', async () => {
  await show({ fetch: 'posts', moments: { onActiveState: true } });
  await settle(() => endGap('live'));
  expect(fetches.posts).not.toHaveBeenCalled();
  subscribeToSphere('abc', navigation.getCurrentRoute()?.key ?? '');
  await settle(() => endGap('live'));
  expect(fetches.posts).toHaveBeenCalledTimes(1);
});

test('something else to load is loaded at once', async () => {
  await show({ fetch: 'posts', moments: { onActiveState: true } });
  await settle(() => navigation.setParams({ fetch: 'members' }));
  expect(fetches.members).toHaveBeenCalledTimes(1);
  expect(fetches.posts).not.toHaveBeenCalled();
});

test('with nothing to load, the session alone is checked', async () => {
  await show({ moments: { onActiveState: true } });
  await leaveAppFor('background');
  expect(connectionCheckedAsync).toHaveBeenCalledWith({ beforeThunk: 'useApiEffect' });
});
