/*
 * Checks when `WebPage` asks `onAddress` before its web view follows an address. Each case renders
 * the page, takes the handler from the `WebView` and calls it with the same `intent:` address and
 * its own frame details.
 */
import { Text } from 'react-native';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { WebPage } from './WebPage';

test.each([
  ['Android names no frame', {}, false],
  ['the page itself', { isTopFrame: true }, false],
  ['a frame inside the page', { isTopFrame: false }, true],
])('where a page leads is asked first: %s', (_, frame, mayOpen) => {
  // It refuses every address, so a `true` from the handler shows that the refusal didn't count, as
  // for a frame inside the page.
  const onAddress = jest.fn(() => false);
  const nothing = () => undefined;
  let page = {} as ReactTestRenderer;
  act(() => {
    page = create(
      <WebPage
        uri="https://example.org"
        onAddress={onAddress}
        onProgress={nothing}
        onEnd={nothing}
        error={<Text />}
      />,
    );
  });
  const { onShouldStartLoadWithRequest } = page.root.findByType('WebView' as never).props;
  const url = 'intent://scan/#Intent;end';
  expect(onShouldStartLoadWithRequest({ url, ...frame })).toBe(mayOpen);
});
