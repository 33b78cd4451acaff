import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { Account } from '../account/Account';
import { back, baseHeader, compactHomeHeader } from '../ui/routes/routeOptions';
import { NotThereYet } from './NotThereYet';

// biome-ignore lint/suspicious/noExplicitAny: each screen names its own record
type Screen = ComponentType<any>;

/** A screen, its header and the key of its title. */
export type AccountRoute = [Screen, NativeStackNavigationOptions, title?: string];

const settingsPage = { ...compactHomeHeader, ...back };
const profilePage = { ...baseHeader, ...back };

/** What people may do with their account even before they are let in. */
export const settingsRoutes: Record<string, AccountRoute> = {
  MyAccount: [NotThereYet, settingsPage, 'my-account'],
};

export const accountRoutes: Record<string, AccountRoute> = {
  Account: [Account, compactHomeHeader, 'homeNav-my-account'],
  ...settingsRoutes,
  Notifications: [NotThereYet, settingsPage, 'homeNav-notifications'],

  MyProfiles: [NotThereYet, profilePage, 'my-profiles'],
  AddProfile: [NotThereYet, profilePage],
  EditProfile: [NotThereYet, profilePage, 'my-profiles'],
  Followers: [NotThereYet, settingsPage, 'homeNav-followers'],
};
