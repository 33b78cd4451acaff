/*
 * Gathers addresses, an optional message and, where roles are offered, a role, then sends one
 * invitation request for the sphere. Addresses and role are chosen on other routes, which report
 * back through callbacks in their parameters. The send button passes the request to close, and the
 * outcome appears as a drop-down message. After the creation of a network the page also shows a
 * heading and a link to skip this step.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { openSphere } from '../../spheres/openSphere';
import { invite } from '../../spheres/requests';
import { getNameSelector } from '../../spheres/selectors';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { SPACING_L, SPACING_M } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { Touchable } from '../../ui/buttons/Touchable';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { fieldFrame, SelectField } from '../../ui/forms/SelectField';
import { type SelectorItem, SelectorType } from '../../ui/forms/selector';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';
import { openRoute } from '../../ui/routes/openRoute';
import { useTypedText } from '../../ui/routes/typedText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { OtherWayLink } from '../components/OtherWayLink';
import { PageTitle } from '../components/PageTitle';
import { TextField } from '../components/TextField';
import { BottomBar } from './BottomBar';
import { useInvitationRoles } from './useInvitationRoles';

export type NewInvitationRouteParams = { externalId: string; isFromNetworkCreation?: boolean };

/** Invites people into a sphere, by their e-mail addresses. */
export function NewInvitation({ route }: ScreenProps<NewInvitationRouteParams>) {
  const { externalId, isFromNetworkCreation = false } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const sphereName = useAppSelector((state) => getNameSelector(state, { externalId }));
  const roles = useInvitationRoles(externalId);
  // InvitationModal receives this list together with its setter and hands back a whole new list,
  // not additions. React keeps the setter the same across renders, so it stays valid while that
  // dialog is open.
  const [persons, setPersons] = useState<string[]>([]);
  const [message, setMessage] = useState('');
  // A message or at least one address counts as typed input; a chosen role alone doesn't.
  useTypedText(message !== '' || persons.length > 0);
  const [role, setRole] = useState<SelectorItem>();

  const pickRole = () => {
    // With no choices to show, a press asks for the roles again instead of opening an empty list.
    if (roles.choices.length === 0) return roles.askAgain();
    openRoute(navigation, 'SelectorList', {
      type: SelectorType.SELECT,
      title: t('invitation-roles-subheading'),
      initialValues: roles.choices,
      // Takes the first item of the list that the selector reports. An empty list would set the
      // role back to undefined.
      action: ([chosen]) => setRole(chosen),
    });
  };

  // The addresses travel as one string: [a, b] becomes "a,b". A message of nothing but spaces is
  // sent as undefined rather than as an empty text, and so is the role's key when no role was
  // chosen.
  const send = () =>
    dispatch(
      invite(
        externalId,
        { guest: persons.join(','), role_id: role?.key, message: message.trim() || undefined },
        () => DropDownHolder.showSuccessMessage(t('addMembers-success')),
        () => DropDownHolder.showErrorMessage(t('error-interjection-default'), t('error-default')),
      ),
    );

  // Leaves without inviting anyone and goes on to the sphere. It is shown only after a network
  // creation, where this page is a step on the way there.
  const skip = (
    <OtherWayLink
      label={t('skip-step')}
      onPress={() => close(() => openSphere(navigation, externalId))}
    />
  );

  // The page's heading needs both the creation flow and a known sphere name, so it is left out
  // while the name is empty. Sending needs at least one address, and also a role if
  // roles.isRequired is set; otherwise the role may stay open.
  return (
    <AboveKeyboard>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
        {isFromNetworkCreation && !!sphereName && (
          <PageTitle>{t('invite-people-sphere', { sphereName })}</PageTitle>
        )}
        <Section title={t('invitation-email-subheading')}>
          <AddressesField
            count={persons.length}
            onPress={() => openRoute(navigation, 'InvitationModal', { persons, setPersons })}
          />
        </Section>
        <Section title={t('addMembers-customize-message')}>
          <TextField
            multiline
            placeholder={t('addMembers-invit-placeholder')}
            value={message}
            onChangeText={setMessage}
          />
        </Section>
        {roles.isOffered && (
          <Section title={t('invitation-roles-subheading')}>
            <SelectField
              label={t('role-picker-default')}
              placeholder={t('role-picker-default')}
              chosen={role && String(role.value)}
              chevron="down"
              isLoading={roles.isLoading}
              onPress={pickRole}
            />
          </Section>
        )}
      </ScrollView>
      <BottomBar link={isFromNetworkCreation && skip}>
        <Button
          disabled={persons.length === 0 || (roles.isRequired && !role)}
          onPress={() => close(send)}
        >
          {t('send-invitations')}
        </Button>
      </BottomBar>
    </AboveKeyboard>
  );
}

/**
 * Keeps a heading closer to its field, with a gap of 8, than the page keeps its sections to each
 * other.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <KvText>{title}</KvText>
      {children}
    </View>
  );
}

/**
 * Looks like a form field but is a button, since the addresses are edited in their own dialog.
 * With none chosen it invites to add some and shows a plus; from one on it shows their number and
 * a chevron. The same label is read out by screen readers.
 */
function AddressesField({ count, onPress }: { count: number; onPress: () => void }) {
  const { t } = useTranslationContext();
  const color = useConfigContext().config.color.primary;
  const label = count > 0 ? t('persons-selected', { count }) : t('addMembers-add-email');
  return (
    <Touchable aria-label={label} onPress={onPress} style={fieldFrame}>
      <KvText numberOfLines={1} style={[styles.addresses, { color }]}>
        {label}
      </KvText>
      <KvIcon name={count > 0 ? 'chevron-right' : 'plus'} size={14} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { gap: SPACING_L, paddingVertical: SPACING_L, paddingHorizontal: SPACING_M },
  section: { gap: 8 },
  addresses: { flex: 1 },
});
