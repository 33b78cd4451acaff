import type { ComponentType } from 'react';
import {
  type CustomComponentsMap,
  useCustomComponentsContext,
} from '../config/CustomComponentsProvider';

const SECTIONS = ['screens', 'components', 'navigations', 'misc'] as const;

/** What the build draws in place of the core element of that name, if anything. */
function findReplacement(map: CustomComponentsMap | undefined, name: string | undefined) {
  if (!map || !name) return undefined;
  for (const section of SECTIONS) {
    const replacement = (map[section] as Record<string, ComponentType> | undefined)?.[name];
    if (replacement) return replacement;
  }
  return undefined;
}

/** Lets a build replace the component: its display name is the key looked up. */
export function withComponentOverride<Props extends object>(component: ComponentType<Props>) {
  // biome-ignore lint/correctness/noComponentHookFactories: each component is wrapped once, at start
  return function ConditionalComponent(props: Props) {
    const { components } = useCustomComponentsContext();
    const Drawn = (findReplacement(components, component.displayName) ??
      component) as ComponentType<Props>;
    return <Drawn {...props} />;
  };
}
