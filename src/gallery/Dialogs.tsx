/*
 * Registers each dialog of the kit as a stack route and draws the buttons that open them with
 * sample parameters. SCREENS pairs a route name with a component and, where needed, its own
 * options; dialogScreens flattens that table for the navigator. Dialogs then navigates by name, so
 * a route has to be in the navigator before its button is pressed. Dialogs whose look depends on
 * the Redux state are wrapped once, at module load, in a store with a fixed state. Banners take
 * another path: they go straight to DropDownHolder and open no route.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { AccountDeletionValidationModal } from '../../core/account/deletion/AccountDeletionValidationModal';
import { RepliersModal } from '../../core/events/surveys/RepliersModal';
import { SupportModal } from '../../core/home/SupportModal';
import { useTranslationContext } from '../../core/i18n/TranslationProvider';
import type { RootState } from '../../core/store/rootReducer';
import { type AppStore, createAppStore } from '../../core/store/store';
import { COLOR_RED_BRIGHT } from '../../core/theme/theme';
import { Button } from '../../core/ui/buttons/Button';
import { copyToClipboard } from '../../core/ui/copyToClipboard';
import { AbortForm } from '../../core/ui/dialogs/AbortForm';
import { ActionMenu } from '../../core/ui/dialogs/ActionMenu';
import { Alert } from '../../core/ui/dialogs/Alert';
import { CancelProfileEdition } from '../../core/ui/dialogs/CancelProfileEdition';
import { DropDownHolder } from '../../core/ui/dialogs/DropDownHolder';
import { Modal } from '../../core/ui/dialogs/Modal';
import { MoreInfo } from '../../core/ui/dialogs/MoreInfo';
import { PasswordValidationModal } from '../../core/ui/dialogs/PasswordValidationModal';
import { SelectMenuModal } from '../../core/ui/dialogs/SelectMenuModal';
import { SelectNewUser } from '../../core/ui/dialogs/SelectNewUser';
import { SelectPicker } from '../../core/ui/dialogs/SelectPicker';
import { ValidationModal } from '../../core/ui/dialogs/ValidationModal';
import { KvIcon } from '../../core/ui/KvIcon';
import { KvText } from '../../core/ui/KvText';
import { ExternalLink } from '../../core/ui/links/ExternalLink';
import { back, compactHomeHeader, dialog, homeHeader } from '../../core/ui/routes/routeOptions';
import { Section } from './Section';

// biome-ignore lint/suspicious/noExplicitAny: each dialog reads parameters of its own
type Screen = ComponentType<any>;

/** Draws the dialog over a store that stands still, so that the state shown stays. */
function withState(Dialog: Screen, change: (state: RootState) => Partial<RootState>): Screen {
  // A real store is created only to obtain a complete initial state and is not kept afterwards.
  // SCREENS calls this while the module loads, so creating a store must work at that moment.
  const state = createAppStore().getState();
  // The merge is shallow: a slice returned by change replaces the whole slice. Callers therefore
  // spread the old slice first, or its other fields would be lost.
  const frozen = { ...state, ...change(state) };
  // Only the three members given here exist, hence the cast through unknown. getState hands out
  // the same object every time, so selectors see no change, and subscribe must still return a
  // function because react-redux calls it to unsubscribe.
  const store = {
    getState: () => frozen,
    subscribe: () => () => {},
    // No action or thunk runs. The result can be awaited directly or through unwrap, as with a
    // Redux Toolkit thunk, and both ways resolve to undefined, so a dialog that dispatches on
    // mount leaves the frozen state as it is.
    dispatch: () => Object.assign(Promise.resolve(), { unwrap: () => Promise.resolve() }),
  } as unknown as AppStore;
  // Each call of withState makes a new component type. It belongs at module level, since calling
  // it during a render would make React remount the dialog every time.
  return (props: object) => (
    <Provider store={store}>
      <Dialog {...props} />
    </Provider>
  );
}

/**
 * The names are reused in a circle. With 12 repliers, index 4 gives 4 % 4 = 0 and so the first
 * name again, and each name appears three times, while external_id and login stay distinct.
 */
const NAMES = ['Aylin Yılmaz', 'Bernd Oberhauser-Wagenknecht', 'Chiara Conti', 'Dörte Ahrens'];

/**
 * A count of 0 stands for loading: isFetching becomes true and data is an empty list. With 3,
 * isFetching is false and data holds p0, p1 and p2. An empty list that has finished loading cannot
 * be expressed this way.
 */
const withRepliers = (count: number) =>
  withState(RepliersModal, ({ repliers }) => ({
    repliers: {
      ...repliers,
      isFetching: count === 0,
      data: Array.from({ length: count }, (_, index) => ({
        external_id: `p${index}`,
        login: `person${index}`,
        fullname: NAMES[index % NAMES.length],
      })),
    },
  }));

/**
 * The error is raised by a child of Modal and not by this function, so an error boundary inside
 * Modal is in a position to catch it. Throwing here directly would bypass Modal altogether.
 */
function FailingDialog() {
  return (
    <Modal>
      <Broken />
    </Modal>
  );
}

/**
 * The return type never is assignable to everything, which lets TypeScript accept this function as
 * a JSX component although it returns nothing.
 */
function Broken(): never {
  throw new Error('this dialog fails on purpose');
}

/**
 * The key becomes the route name used by navigate. One component may stand under several names, as
 * the password and replier dialogs do, because a frozen state is tied to the route and not to its
 * parameters.
 */
const SCREENS: Record<string, [Screen, NativeStackNavigationOptions?]> = {
  AlertModal: [Alert],
  ValidationModal: [ValidationModal],
  PasswordValidationModal: [PasswordValidationModal],
  PasswordOfProvider: [
    withState(PasswordValidationModal, ({ accountV2 }) => ({
      accountV2: { ...accountV2, data: { ...accountV2.data, provider: true } },
    })),
  ],
  ActionMenuModal: [ActionMenu],
  SelectMenuModal: [SelectMenuModal],
  SelectPickerModal: [SelectPicker],
  CancelProfileEditionModal: [CancelProfileEdition],
  AbortFormModal: [AbortForm],
  SelectNewUserModal: [SelectNewUser],
  AccountDeletionValidationModal: [AccountDeletionValidationModal],
  MoreInfoModal: [MoreInfo],
  SupportFormModal: [SupportModal, compactHomeHeader],
  ExternalLink: [ExternalLink, { ...homeHeader, ...back }],
  ThreeRepliers: [withRepliers(3)],
  ManyRepliers: [withRepliers(12)],
  LoadingRepliers: [withRepliers(0)],
  FailingDialog: [FailingDialog],
};

/**
 * The default applies only where the tuple has no second element. Options given there replace
 * dialog entirely and are not merged with it, as with SupportFormModal.
 */
export const dialogScreens = Object.entries(SCREENS).map(
  ([name, [component, options = dialog]]) => ({ name, component, options }),
);

/**
 * SCREENS is typed with string keys, so any string passes as a route. The compiler does not notice
 * a name that is absent from the table; keep the two in step by hand.
 */
type Opening = [label: string, route: keyof typeof SCREENS, params?: object];

/**
 * The entries are rebuilt on each render, so their texts follow the current translation function.
 * Labels serve as React keys and must be unique within their list.
 */
export function Dialogs() {
  const { t } = useTranslationContext();
  const navigation = useNavigation<{ navigate: (name: string, params?: object) => void }>();
  // Returns a handler and shows nothing by itself; the banner appears when that handler is called.
  // It can thus be passed directly as onPress or to then.
  const tell = (answer: string) => () => DropDownHolder.showCustomDropDown(answer);
  // A function and not a promise, so each press starts its own delay of 1.5 seconds, long enough
  // to see a pending state.
  const wait = () => new Promise((resolve) => setTimeout(resolve, 1500));
  const message = 'Ihr Beitrag konnte nicht gesendet werden. Bitte versuchen Sie es später erneut.';
  // Navigates from within a dialog's own handler, which shows how closing one dialog and opening
  // the next work together.
  const openAnother = () => navigation.navigate('AlertModal', { type: 'INFO', message: 'Weiter' });
  // All three replier routes receive these same ids. What differs between them comes from the
  // state frozen into each route.
  const person = { messageId: 1, questionId: 1, choiceId: 1 };
  // The select menu gets this array and, as its value, the element at index 1. Both share one
  // object, so the choice matches by identity as well as by key.
  const frequencies = [
    { key: 'D', value: 'Täglich' },
    { key: 'W', value: 'Wöchentlich' },
    { key: 'N', value: 'Nie, auch nicht bei wichtigen Nachrichten der Verwaltung' },
  ];
  // The picker entry turns each position into a text value, so 'Offen' gets '0' and 'Verworfen'
  // gets '4'. Reordering the labels changes these values.
  const statuses = ['Offen', 'In Bearbeitung', 'Wartet auf Rückmeldung', 'Erledigt', 'Verworfen'];

  // The password handlers cover different outcomes: one resolves after the delay and reports only
  // the length of the text, one rejects after the same delay, and one just resolves. Entries
  // without parameters leave the third element out, and navigate then receives undefined.
  const openings: Opening[] = [
    ['Alert', 'AlertModal', { message }],
    [
      'Alert: warning',
      'AlertModal',
      {
        type: 'WARNING',
        title: 'Passwort abgelaufen',
        message,
        withCancelButton: true,
        buttonText: 'Erneuern',
        onPress: openAnother,
      },
    ],
    [
      'Alert: redirection',
      'AlertModal',
      {
        type: 'INFO',
        message: 'Ihre Anfrage wurde gesendet.',
        redirection: { screen: 'ExternalLink', params: { uri: 'https://example.org' } },
        onPress: tell('never'),
      },
    ],
    [
      'Alert: own header',
      'AlertModal',
      { type: 'INFO', message, header: <KvIcon name="tools-box" size={50} /> },
    ],
    [
      'Confirmation',
      'ValidationModal',
      {
        title: 'E-Mail-Adresse löschen',
        description: 'Möchten Sie die Adresse friederike@example.org wirklich löschen?',
        onAccept: openAnother,
      },
    ],
    [
      'Confirmation: long',
      'ValidationModal',
      {
        title: 'Nutzungsbedingungen',
        description: `${message} `.repeat(20),
        textAccept: 'Einverstanden',
        textDecline: 'Ablehnen',
        color: COLOR_RED_BRIGHT,
        onAccept: tell('accepted'),
      },
    ],
    [
      'Password',
      'PasswordValidationModal',
      { onAccept: (text: string) => wait().then(tell(`${text.length} letters`)) },
    ],
    [
      'Password: refused',
      'PasswordValidationModal',
      { onAccept: () => wait().then(() => Promise.reject(new Error('refused'))) },
    ],
    ['Password: provider', 'PasswordOfProvider', { onAccept: wait }],
    [
      'Action menu',
      'ActionMenuModal',
      {
        buttonsData: [
          { name: 'Antworten', icon: 'return-arrow', onPress: openAnother },
          { name: 'Als ungelesen markieren', icon: 'unread', onPress: wait, isAsync: true },
          {
            name: 'Löschen',
            icon: 'delete',
            color: COLOR_RED_BRIGHT,
            onPress: tell('deleted'),
          },
        ],
      },
    ],
    [
      'Action menu: header',
      'ActionMenuModal',
      {
        withLine: false,
        withCross: true,
        // This header is a function that returns an element, whereas the alert with its own header
        // receives a finished element.
        header: () => <KvText style={{ fontSize: 18, padding: 20 }}>Beitrag</KvText>,
        buttonsData: [{ name: 'Link kopieren', icon: 'link', onPress: tell('copied') }],
      },
    ],
    [
      'Select menu',
      'SelectMenuModal',
      {
        title: 'Zusammenfassung per E-Mail',
        initialValues: frequencies,
        value: frequencies[1],
        // The action receives the whole entry and picks out its key. The call at the end is needed
        // because tell only returns a handler; without it no banner would appear.
        action: ({ key }: { key: string }) => tell(`chosen: ${key}`)(),
      },
    ],
    [
      'Select picker',
      'SelectPickerModal',
      {
        values: statuses.map((label, index) => ({ label, value: String(index) })),
        initialValue: 3,
        width: '70%',
        action: (value: number) => tell(`chosen: ${value}`)(),
      },
    ],
    ['Abandon profile', 'CancelProfileEditionModal', { onAccept: tell('dropped') }],
    ['Abandon form', 'AbortFormModal', { onAccept: tell('dropped') }],
    [
      'New administrator',
      'SelectNewUserModal',
      {
        title: t('org-add-admin'),
        description: t('org-leave-need-new-admin'),
        label: t('org-leave-choice-new-admin'),
        orgId: 1,
        onPress: tell('chosen'),
      },
    ],
    ['Account deletion', 'AccountDeletionValidationModal'],
    [
      'Explanation',
      'MoreInfoModal',
      {
        i18nTitle: 'what-portal-public',
        i18nDesc: 'public-portal-desc',
        imageName: 'visuel-portail-public',
      },
    ],
    [
      'Support',
      'SupportFormModal',
      {
        title: t('contact-support'),
        desc: t('contact-support-text'),
        placeholderSubject: t('subject'),
        placeholderMessage: t('message'),
        buttonLabel: t('send'),
        successMessage: t('contact-support-success'),
      },
    ],
    ['Repliers: 3', 'ThreeRepliers', person],
    ['Repliers: 12', 'ManyRepliers', person],
    ['Repliers: loading', 'LoadingRepliers', person],
    ['Web page', 'ExternalLink', { uri: `${location.origin}/metadata.json`, title: 'Beispiel' }],
    ['Web page: refused', 'ExternalLink', { uri: 'javascript:alert(1)' }],
    ['Web page: store', 'ExternalLink', { uri: 'itms-apps://apps.apple.com/app/id1' }],
    ['Failing dialog', 'FailingDialog'],
  ];

  // These need a mounted banner host, which Gallery connects to DropDownHolder through a ref. The
  // custom banner passes undefined to keep the default of the second argument while setting the
  // third.
  const banners: [string, () => void][] = [
    [
      'Banner: error',
      () => DropDownHolder.showErrorMessage(t('error-interjection-default'), message),
    ],
    ['Banner: success', () => DropDownHolder.showSuccessMessage(t('delete-account-success'))],
    ['Banner: custom', () => DropDownHolder.showCustomDropDown(message, undefined, 'bottom')],
    ['Copy', () => copyToClipboard('https://example.org', t)],
  ];

  return (
    <Section title="Dialoge">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
        {openings.map(([label, route, params]) => (
          <Button key={label} onPress={() => navigation.navigate(route, params)}>
            {label}
          </Button>
        ))}
        {banners.map(([label, show]) => (
          <Button key={label} onPress={show}>
            {label}
          </Button>
        ))}
      </View>
    </Section>
  );
}
