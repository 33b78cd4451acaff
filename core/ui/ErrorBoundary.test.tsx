/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { ErrorBoundary } from './ErrorBoundary';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

function Fragile({ text }: { text: string }) {
  if (text.startsWith('broken')) throw new Error(text);
  return text;
}

test('in a reused row each text fails for itself', () => {
  const row = document.createElement('div');
  const root = createRoot(row, { onCaughtError: () => {} });
  const reported: string[] = [];
  const shown = ['one', 'broken', 'broken too', 'two'].map((text) => {
    act(() =>
      root.render(
        <ErrorBoundary
          resetKey={text}
          ErrorComponent="as typed"
          recordError={({ message }) => reported.push(message)}
        >
          <Fragile text={text} />
        </ErrorBoundary>,
      ),
    );
    return row.textContent;
  });
  expect(shown).toEqual(['one', 'as typed', 'as typed', 'two']);
  expect(reported).toEqual(['broken', 'broken too']);
});
