/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { AppState, type AppStateStatus } from 'react-native';
import { getDateTimeAgo, getPublicationDate } from '../dates';
import { useNow, useToday } from './useNow';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const at = (time: string) => new Date(time).getTime();

const drawn: string[] = [];

function Row({ time }: { time: string }) {
  drawn.push(time);
  return useToday(() => getPublicationDate(at(time) / 1000));
}

function Age({ time }: { time: string }) {
  return useNow(() => getDateTimeAgo(at(time) / 1000));
}

let reportAppState: (state: AppStateStatus) => void;
let list: HTMLElement;
let root: ReturnType<typeof createRoot>;

function show(now: string, rows: React.ReactNode) {
  jest.useFakeTimers({ now: at(now) });
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    reportAppState = listener;
    return { remove: () => {} };
  });
  list = document.createElement('div');
  root = createRoot(list);
  act(() => root.render(rows));
  drawn.length = 0;
}

afterEach(() => {
  act(() => root.unmount());
  // Nobody asks for the time any more.
  expect(jest.getTimerCount()).toBe(0);
});

const OLD = '2025-03-02 09:00';
const EVENING = '2025-06-17 22:47';

test('at midnight only the rows are drawn whose words change', () => {
  const rows = [OLD, EVENING].map((time) => <Row key={time} time={time} />);
  show('2025-06-17 23:00', rows);
  expect(list.textContent).toContain('Today at 10:47 PM');
  act(() => jest.advanceTimersByTime(3_599_000));
  expect(drawn).toEqual([]);
  act(() => jest.advanceTimersByTime(1000));
  expect(list.textContent).toContain('Yesterday at 10:47 PM');
  expect(drawn).toEqual([EVENING]);
  act(() => jest.advanceTimersByTime(24 * 3_600_000));
  expect(list.textContent).toContain('Last Tuesday at 10:47 PM');
});

test('a phone that slept through midnight says it on the return to the app', () => {
  show('2025-06-17 23:00', <Row time={EVENING} />);
  jest.setSystemTime(at('2025-06-18 07:00'));
  act(() => reportAppState('active'));
  expect(list.textContent).toBe('Yesterday at 10:47 PM');
});

test('an age grows while one looks at it', () => {
  show('2025-06-17 23:46:30', <Age time={EVENING} />);
  expect(list.textContent).toBe('10:47 PM');
  act(() => jest.advanceTimersByTime(90_000));
  expect(list.textContent).toBe('1 h');
});
