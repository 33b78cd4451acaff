import '@shopify/flash-list/jestSetup';
import './lateRows';
import { FlashList } from '@shopify/flash-list';
import { Text } from 'react-native';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

test('a row may tell its size after its list has shrunk', () => {
  const list = (length: number) => (
    <FlashList
      data={Array.from({ length }, (_, at) => at)}
      renderItem={({ item }) => <Text>{item}</Text>}
    />
  );
  let shown = {} as ReactTestRenderer;
  act(() => {
    shown = create(list(9));
  });
  const rows = shown.root.findAll(({ props }) => props.onLayout && props.index > 2);
  expect(rows).not.toHaveLength(0);
  const { onLayout } = rows[0]?.props ?? {};
  act(() => shown.update(list(2)));
  act(() => onLayout({ nativeEvent: { layout: { x: 0, y: 0, width: 9, height: 9 } } }));
  expect(shown.root.findAllByType(Text)).toHaveLength(2);
});
