/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { closeAll } from '../session/sessionClosers';
import { type QueryPage, usePagedQuery } from './pagedQuery';

let mockIsReachable = true;
jest.mock('./reachability', () => ({
  useNetworkStatus: () => ({ isInternetReachable: mockIsReachable }),
}));
jest.useFakeTimers();
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

type Page = QueryPage<string, number>;
const settle = (ms = 10) => act(() => jest.advanceTimersByTimeAsync(ms));

type Watched = {
  fetchPage: jest.Mock<Promise<Page>>;
  query: ReturnType<typeof usePagedQuery<string, number>>;
};

function Screen({ watched }: { watched: Watched }) {
  'use no memo';
  const { fetchPage } = watched;
  Object.assign(watched, {
    query: usePagedQuery<string, number>({ key: ['words'], fetchPage, keyOf: (row) => row }),
  });
  return null;
}

async function show(answer: (position?: number) => Page) {
  const watched = { fetchPage: jest.fn(async (position?: number) => answer(position)) } as Watched;
  const root = createRoot(document.createElement('div'));
  const redraw = () => act(() => root.render(<Screen watched={watched} />));
  redraw();
  await settle();
  return Object.assign(watched, { redraw, close: () => act(() => root.unmount()) });
}

beforeEach(() => {
  mockIsReachable = true;
  closeAll();
});

test.each<[string, Page, string[]]>([
  ['is empty', { rows: [], next: 3 }, ['a', 'b']],
  ['brings nothing new', { rows: ['b'], next: 3 }, ['a', 'b']],
  ['names itself as the next', { rows: ['b', 'c'], next: 2 }, ['a', 'b', 'c']],
  ['names no next', { rows: ['c'] }, ['a', 'b', 'c']],
])('a page that %s is the last', async (_, second, rows) => {
  const screen = await show((position) => (position ? second : { rows: ['a', 'b'], next: 2 }));
  act(() => {
    screen.query.fetchNextPage();
    screen.query.fetchNextPage();
  });
  await settle();
  expect(screen.query).toMatchObject({ rows, hasNextPage: false });
  expect(screen.fetchPage).toHaveBeenCalledTimes(2);
  screen.close();
});

test('an answer serves for a minute, and for one session', async () => {
  const requestsOfOpening = async () => {
    const screen = await show(() => ({ rows: ['a'] }));
    screen.close();
    return screen.fetchPage.mock.calls.length;
  };
  expect([await requestsOfOpening(), await requestsOfOpening()]).toEqual([1, 0]);
  await settle(61_000);
  expect(await requestsOfOpening()).toBe(1);
  closeAll();
  expect(await requestsOfOpening()).toBe(1);
});

test('without network there is a reason, and the search runs when it returns', async () => {
  mockIsReachable = false;
  const screen = await show(() => ({ rows: ['a'] }));
  expect(screen.query).toMatchObject({ isDone: false, failure: { name: 'NetworkError' } });
  mockIsReachable = true;
  screen.redraw();
  await settle();
  expect(screen.query).toMatchObject({ isDone: true, rows: ['a'], failure: undefined });
  screen.close();
});
