/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { useOneByOne } from './useOneByOne';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
jest.useFakeTimers();

const List = ({ ids }: { ids: number[] }) => useOneByOne(ids).join('');

test.each([
  ['a next page comes one post a frame', [9, 8], [9, 8, 7, 6], ['98', '987', '9876']],
  ['the first page comes whole', [], [9, 8], ['98', '98', '98']],
  ['a new post comes at once', [8, 7], [9, 8, 7], ['987', '987', '987']],
  ['so does a page whose post before is gone', [9, 8], [9, 7, 6], ['976', '976', '976']],
])('%s', (_, before, after, expected) => {
  const list = document.createElement('div');
  const root = createRoot(list);
  act(() => root.render(<List ids={before} />));
  act(() => root.render(<List ids={after} />));
  const frames = expected.map(() => {
    const shown = list.textContent;
    act(() => jest.advanceTimersToNextFrame());
    return shown;
  });
  expect(frames).toEqual(expected);
});
