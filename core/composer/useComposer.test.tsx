/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { type AppDispatch, createAppStore } from '../store/store';
import { removePicture } from './composer';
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
const photo = { id: -3, text: '', files: [picture] };
const gif = { id: 'wave', src: 'wave.gif', preview: '', width: 1, height: 1, alt: '' };

/** Each step is what happens before the screen is drawn again. */
test.each<[string, ((composer: Composer, dispatch: AppDispatch) => void)[], typeof sent]>([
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
    'a photo that was taken out again beside another text',
    [
      (it) => it.setText('Else'),
      (it) => it.takeBack(photo),
      (_, dispatch) => dispatch(removePicture('post 7', picture)),
    ],
    [['Else', [], 0]],
  ],
  [
    'a photo that was taken out by mistake',
    [
      (it) => it.setText('Else'),
      (it) => it.takeBack(photo),
      (_, dispatch) => dispatch(removePicture('post 7', picture)),
      (it) => it.takeBack(photo),
    ],
    [['Else', [-3], 1]],
  ],
  [
    'a GIF that stands there already',
    [
      (it) => it.takeBack({ id: -4, text: '', gifs: [gif] }),
      (it) => it.takeBack({ id: -5, text: '', gifs: [{ ...gif }] }),
    ],
    [['', [-4], 0]],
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
])('what could not be sent goes out once when it is %s', (_, steps, expected) => {
  sent.length = 0;
  const root = createRoot(document.createElement('div'));
  const store = createAppStore();
  const form = (
    <Provider store={store}>
      <Form />
    </Provider>
  );
  act(() => root.render(form));
  const sendAll = (it: Composer) => send(it);
  for (const step of [...steps, sendAll, sendAll]) act(() => step(composer, store.dispatch));
  expect(sent).toEqual(expected);
  expect(composer).toMatchObject({ text: '', canSend: false });
  act(() => root.unmount());
});
