import { renderToStaticMarkup } from 'react-dom/server';
import {
  type CustomComponentsMap,
  CustomComponentsProvider,
} from '../config/CustomComponentsProvider';
import { withComponentOverride } from './withComponentOverride';

type Props = { size: number };

function draws(text: string, displayName?: string) {
  const component = ({ size }: Props) => `${text} ${size}`;
  component.displayName = displayName;
  return component;
}

function draw(displayName: string | undefined, components?: CustomComponentsMap) {
  const Wrapped = withComponentOverride(draws('core', displayName));
  return renderToStaticMarkup(
    <CustomComponentsProvider components={components}>
      <Wrapped size={3} />
    </CustomComponentsProvider>,
  );
}

test.each<[string, string | undefined, CustomComponentsMap | undefined, string]>([
  ['no map', 'KvIcon', undefined, 'core 3'],
  ['a map without the key', 'KvIcon', { screens: { Login: draws('own') } }, 'core 3'],
  ['a map with the key', 'KvIcon', { components: { KvIcon: draws('own') } }, 'own 3'],
  ['no display name', undefined, { components: { KvIcon: draws('own') } }, 'core 3'],
  [
    'the key in two sections',
    'KvIcon',
    { misc: { KvIcon: draws('late') }, components: { KvIcon: draws('early') } } as object,
    'early 3',
  ],
])('%s', (_case, displayName, components, drawn) => {
  expect(draw(displayName, components)).toBe(drawn);
});
