/*
 * Draws one invitation with the buttons that answer it. The status decides the form: a pending one
 * shows its message and two buttons, an accepted one a notice that it waits for validation and
 * only the button to decline. Answers are dispatched to the store, which also tells whether one is
 * under way, so the card keeps no state. The message is keyed by the invitation's id because the
 * list reuses its cards: a new id mounts a new message instead of carrying over the state of the
 * last one.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { openSphere } from '../../spheres/openSphere';
import { useAppDispatch } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { type InvitationEntity, InvitationStatus } from '../../tables/invitations';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { usePlace } from '../../ui/routes/usePlace';
import { acceptInvitation, answering, declineInvitation } from '../invitations';
import { InvitationHeader } from './InvitationHeader';
import { InvitationMessage } from './InvitationMessage';

/** Redrawn only when its own invitation changes. */
export const InvitationCard = memo(function InvitationCard({
  invitation,
}: {
  invitation: InvitationEntity;
}) {
  // The default covers an invitation without a message, so that trim below has a string to work
  // on. A message of spaces alone isn't drawn.
  const { id, host, sphere, org_name, message = '', status } = invitation;
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  const markPlace = usePlace();
  const dispatch = useAppDispatch();
  // The key contains the id, so an answer to one invitation puts the loader on its own card only.
  const isAnswering = useIsPressed(answering(id));
  const isAccepted = status === InvitationStatus.ACCEPTED;
  // The organization of the sphere comes first, then the name on the invitation itself, then an
  // empty string. With has_org false, the sphere's organization is passed over even if it has a
  // name.
  const orgName = (sphere?.has_org && sphere.org?.name) || org_name || '';

  // Entering the sphere is handed over as a callback, since it can only follow the answer to the
  // request.
  const accept = () => {
    // Must be taken at the press, before the dispatch: it remembers where the user is now, for
    // comparison when the answer comes.
    const isHere = markPlace();
    // Opens the sphere only if the invitation has one and the user hasn't gone elsewhere
    // meanwhile. Without the second check a slow answer would pull them away from another screen.
    const enter = () => sphere && isHere() && openSphere(navigation, sphere.external_id);
    dispatch(acceptInvitation({ id }, enter));
  };
  // Passed to the header as its press handler, so that the header needs no navigation of its own.
  const openHost = () =>
    openRoute(navigation, 'Online', { screen: 'MiniProfileModal', params: { login: host.login } });

  return (
    <View style={styles.card}>
      <InvitationHeader
        host={host}
        sphereName={sphere?.name ?? ''}
        orgName={orgName}
        loadMiniProfile={openHost}
      />
      {!isAccepted && message.trim() !== '' && <InvitationMessage key={id} message={message} />}
      {isAccepted && (
        <KvText style={[styles.notice, { color: primary }]}>
          {t('invitations-waiting-validation')}
        </KvText>
      )}
      <View style={styles.buttons}>
        {isAnswering ? (
          <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.loading} />
        ) : (
          <>
            <Touchable
              onPress={() => dispatch(declineInvitation(invitation))}
              style={[styles.button, styles.decline, isAccepted ? styles.alone : styles.half]}
            >
              <KvText style={styles.declineLabel}>{t('invitations-decline')}</KvText>
            </Touchable>
            {!isAccepted && (
              <Touchable
                onPress={accept}
                style={[
                  styles.button,
                  styles.half,
                  { backgroundColor: primary, borderColor: primary },
                ]}
              >
                <KvText style={styles.acceptLabel}>{t('invitations-accept')}</KvText>
              </Touchable>
            )}
          </>
        )}
      </View>
    </View>
  );
});

/**
 * The row of buttons has a minimum height, so the card doesn't shrink when the small loader
 * replaces them. Two buttons share the width equally through flex, while a lone one is as wide as
 * its label and sits at the right.
 */
const styles = StyleSheet.create({
  card: { padding: SPACING_M, gap: SPACING_S, backgroundColor: COLOR_WHITE_DEFAULT },
  notice: {
    padding: SPACING_S,
    fontFamily: FONT_BOLD,
    textAlign: 'center',
    backgroundColor: COLOR_GREY_LIGHT,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: SPACING_S, minHeight: 44 },
  loading: { flex: 1 },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 6,
  },
  decline: { borderColor: COLOR_GREY_NIGHT, backgroundColor: COLOR_WHITE_DEFAULT },
  half: { flex: 1 },
  alone: { paddingHorizontal: SPACING_M },
  declineLabel: { color: COLOR_GREY_NIGHT },
  acceptLabel: { color: COLOR_WHITE_DEFAULT },
});
