/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { createAppStore } from '../store/store';
import { useComposer } from './useComposer';

jest.mock('@react-navigation/native', () => ({ useRoute: () => ({ key: 'thread' }) }));

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

type Composer = ReturnType<typeof useComposer<number>>;

let composer: Composer;
function Form() {
  'use no memo';
  composer = useComposer<number>('post 7');
  return null;
}

const sent: [string, number[], number][] = [];
const send = (composer: Composer, isTaken = true) =>
  composer.submit((replaced) => {
    sent.push([composer.text, [...replaced], composer.attachments.pictures.length]);
    return isTaken;
  });

const picture = { path: 'file:///one.png', mime: 'image/png' };
const first = { id: -1, text: 'First' };
const second = { id: -2, text: 'Second', files: [picture] };

/** Each step is what happens before the screen is drawn again. */
test.each<[string, ((composer: Composer) => void)[], typeof sent]>([
  ['changed', [(it) => it.takeBack(first), (it) => it.setText('Better')], [['Better', [-1], 0]]],
  [
    'pressed twice, before it is drawn and after',
    [
      (it) => {
        it.takeBack(second);
        it.takeBack(second);
      },
      (it) => it.takeBack(second),
    ],
    [['Second', [-2], 1]],
  ],
  [
    'followed by another',
    [(it) => it.takeBack(first), (it) => it.takeBack(second)],
    [['Second\nFirst', [-1, -2], 1]],
  ],
  [
    'emptied by hand',
    [(it) => it.takeBack(first), (it) => it.setText(''), (it) => it.setText('Else')],
    [['Else', [], 0]],
  ],
  [
    'pressed together with "send", before it is drawn',
    [
      (it) => it.setText('Typed'),
      (it) => {
        it.takeBack(first);
        send(it);
      },
    ],
    [['First\nTyped', [-1], 0]],
  ],
  [
    'sent in vain',
    [(it) => it.takeBack(first), (it) => send(it, false)],
    [
      ['First', [-1], 0],
      ['First', [-1], 0],
    ],
  ],
])('a text that could not be sent goes out once when it is %s', (_, steps, expected) => {
  sent.length = 0;
  const root = createRoot(document.createElement('div'));
  const form = (
    <Provider store={createAppStore()}>
      <Form />
    </Provider>
  );
  act(() => root.render(form));
  for (const step of [...steps, send, send]) act(() => step(composer));
  expect(sent).toEqual(expected);
  expect(composer).toMatchObject({ text: '', canSend: false });
  act(() => root.unmount());
});
