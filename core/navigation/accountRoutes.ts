import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { type ComponentType, createElement } from 'react';
import { Account } from '../account/Account';
import { AccountDeletion } from '../account/deletion/AccountDeletion';
import { Emails } from '../account/emails/Emails';
import { PersonalInformations } from '../account/identity/PersonalInformations';
import { MyAccount } from '../account/MyAccount';
import { EmailFrequencyAccount } from '../account/notifications/EmailFrequencyAccount';
import { Notifications } from '../account/notifications/Notifications';
import { Followers } from '../profiles/contacts/Followers';
import { AddProfile } from '../profiles/own/AddProfile';
import { EditProfile } from '../profiles/own/EditProfile';
import { MyProfiles } from '../profiles/own/MyProfiles';
import { EditHeaderRight } from '../ui/headers/EditHeaderRight';
import { back, baseHeader, compactHomeHeader } from '../ui/routes/routeOptions';

// biome-ignore lint/suspicious/noExplicitAny: each screen names its own record
type Screen = ComponentType<any>;

/** A screen, its header and the key of its title. */
export type AccountRoute = [Screen, NativeStackNavigationOptions, title?: string];

const settingsPage = { ...compactHomeHeader, ...back };
const profilePage = { ...baseHeader, ...back };

/** What people may do with their account even before they are let in. */
export const settingsRoutes: Record<string, AccountRoute> = {
  MyAccount: [MyAccount, settingsPage, 'my-account'],
  PersonalInformations: [
    PersonalInformations,
    { ...settingsPage, headerRight: () => createElement(EditHeaderRight) },
    'personal-infos',
  ],
  Emails: [Emails, settingsPage, 'email-address'],
  DeleteAccount: [AccountDeletion, settingsPage, 'delete-account'],
};

export const accountRoutes: Record<string, AccountRoute> = {
  Account: [Account, compactHomeHeader, 'homeNav-my-account'],
  ...settingsRoutes,
  Notifications: [Notifications, settingsPage, 'homeNav-notifications'],
  EmailFrequencyAccount: [EmailFrequencyAccount, settingsPage, 'email-frequency'],

  MyProfiles: [MyProfiles, profilePage, 'my-profiles'],
  AddProfile: [AddProfile, profilePage],
  EditProfile: [EditProfile, profilePage, 'my-profiles'],
  Followers: [Followers, settingsPage, 'homeNav-followers'],
};
