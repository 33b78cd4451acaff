/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { ErrorBoundary } from './ErrorBoundary';

// React looks for this flag before it treats act as supported; without it each act call below
// would log a warning.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

type Note = { text: string; news?: number };

function Fragile({ note, tried }: { note: Note; tried: Set<Note> }) {
  // Noted before the throw, so a note counts as tried even when drawing it fails.
  tried.add(note);
  if (note.text.startsWith('broken')) throw new Error(note.text);
  return note.text;
}

/** One row that is handed these notes, one after the other. */
function drawInTurn(notes: Note[]) {
  const row = document.createElement('div');
  const root = createRoot(row, { onCaughtError: () => {} });
  const reported: string[] = [];
  // A Set compares objects by identity, so a copy with the same content is told apart from its
  // original.
  const tried = new Set<Note>();
  const shown = notes.map((note) => {
    act(() =>
      root.render(
        <ErrorBoundary
          resetKey={note}
          ErrorComponent="as typed"
          recordError={({ message }) => reported.push(message)}
        >
          <Fragile note={note} tried={tried} />
        </ErrorBoundary>,
      ),
    );
    // Read only after act has flushed the render and the reset that may follow it, so this is the
    // settled text.
    return row.textContent;
  });
  return { shown, reported, tried: notes.map((note) => tried.has(note)) };
}

test('in a reused row each text fails for itself', () => {
  const texts = ['one', 'broken', 'broken too', 'two'];
  const { shown, reported } = drawInTurn(texts.map((text) => ({ text })));
  expect(shown).toEqual(['one', 'as typed', 'as typed', 'two']);
  expect(reported).toEqual(['broken', 'broken too']);
});

test('what has failed is tried again once it has changed, and the same failure reported once', () => {
  const broken = { text: 'broken', news: 1 };
  const { shown, reported, tried } = drawInTurn([
    broken,
    { ...broken },
    { ...broken, news: 2 },
    { text: 'whole' },
  ]);
  expect(shown).toEqual(['as typed', 'as typed', 'as typed', 'whole']);
  // The plain copy equals its predecessor, so the failure stands and its child is never drawn;
  // with news at 2 it is drawn again, but fails with the message already reported.
  expect(tried).toEqual([true, false, true, true]);
  expect(reported).toEqual(['broken']);
});
