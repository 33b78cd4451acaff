import { type ComponentType, createContext, type ReactNode, useContext } from 'react';

export const CustomScreensKeys = {
  Account: 'Account',
  Login: 'Login',
  AuthLoading: 'AuthLoading',
  OrgFormScreen: 'OrgFormScreen',
  Summary: 'Summary',
  AccountDeletionValidationModal: 'AccountDeletionValidationModal',
  Help: 'Help',
  FederationScreen: 'FederationScreen',
} as const;

export const CustomComponentsKeys = {
  SphereLogo: 'SphereLogo',
  KvIcon: 'KvIcon',
  KvReaction: 'KvReaction',
  OrgItemArticles: 'OrgItemArticles',
} as const;

export const CustomNavigationsKeys = {} as const;

export const CustomMiscKeys = { HomeHeaderTitle: 'HomeHeaderTitle', Logo: 'Logo' } as const;

// biome-ignore lint/suspicious/noExplicitAny: a replacement takes whatever its core element takes
type Replacement = ComponentType<any>;

/** What a build draws in place of the core's own screens and parts. */
export type CustomComponentsMap = {
  screens?: Partial<Record<keyof typeof CustomScreensKeys, Replacement>>;
  components?: Partial<Record<keyof typeof CustomComponentsKeys, Replacement>>;
  navigations?: Partial<Record<string, Replacement>>;
  misc?: Partial<Record<keyof typeof CustomMiscKeys, Replacement>>;
};

export type CustomComponentsContextValue = { components?: CustomComponentsMap };

export const CustomComponentsContext = createContext<CustomComponentsContextValue | undefined>(
  undefined,
);

type Props = { components?: CustomComponentsMap; children: ReactNode };

export function CustomComponentsProvider({ components, children }: Props) {
  return <CustomComponentsContext value={{ components }}>{children}</CustomComponentsContext>;
}

export function useCustomComponentsContext(): CustomComponentsContextValue {
  const value = useContext(CustomComponentsContext);
  if (!value) {
    throw new Error(
      'CustomComponentsContext must be used within an CustomComponentsContextProvider',
    );
  }
  return value;
}
