/*
 * Shows a person's short profile in a card over the current screen. The route's parameters choose
 * the context, and the loaded record feeds an upper part with picture, name and bio and a lower
 * part with contact links. Until there is a profile a placeholder fills the card, with a retry
 * once the load is lost. A refusal closes the modal and leads to an alert instead.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import type { MiniProfile } from '../tables/profiles';
import { COLOR_WHITE_DEFAULT, FONT_REGULAR, SPACING_L, SPACING_M, SPACING_S } from '../theme/theme';
import { Touchable } from '../ui/buttons/Touchable';
import { Modal } from '../ui/dialogs/Modal';
import { EmptyComponent } from '../ui/EmptyComponent';
import { KvText } from '../ui/KvText';
import { useOpenLink } from '../ui/links/useOpenLink';
import { Avatar } from '../ui/people/Avatar';
import { openRoute } from '../ui/routes/openRoute';
import { type ScreenProps, useClosing } from '../ui/routes/useClosing';
import { BrandGradient } from './components/BrandGradient';
import { PersonSummary } from './components/PersonSummary';
import { getContactDetails } from './contactDetails';
import { ORG_PROFILE, SPHERE_PROFILE } from './openProfile';
import { useMiniProfile } from './useMiniProfile';

export type MiniProfileRouteParams = { login: string; orgId?: number | string };

/** A person in brief, over the screen that names them. */
export function MiniProfileModal({ route }: ScreenProps<MiniProfileRouteParams>) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { close } = useClosing();
  const { login, orgId } = route.params;
  // A truthy `orgId` selects the organization context. Undefined, 0 or an empty string falls to
  // the sphere context with an empty entity id.
  const { profile, isRefused, lost, reload } = useMiniProfile(
    orgId
      ? { login, type: ORG_PROFILE, entityId: orgId }
      : { login, type: SPHERE_PROFILE, entityId: '' },
  );

  // With no dependency list this runs after each render. A refusal that arrives while another
  // screen has the focus is therefore handled later, on the render that the returning focus
  // causes.
  useEffect(() => {
    if (!isRefused || !isFocused) return;
    close(() => openRoute(navigation, 'AlertModal', { message: t('miniprofileModal-not-found') }));
  });

  // A press on the card's content closes the modal as well. `accessible={false}` lets screen
  // readers reach the texts and links inside one by one instead of as a single block.
  return (
    <Modal onClose={() => close()}>
      <View style={styles.card}>
        <ScrollView bounces={false}>
          <Pressable accessible={false} tabIndex={-1} onPress={() => close()}>
            {profile ? (
              <>
                <UpperPart profile={profile} />
                <LowerPart profile={profile} />
              </>
            ) : (
              <View style={styles.waiting}>
                <EmptyComponent isLoading={!lost} failure={lost} onRetry={reload} />
              </View>
            )}
          </Pressable>
        </ScrollView>
      </View>
    </Modal>
  );
}

function UpperPart({ profile }: { profile: MiniProfile }) {
  // The bio is turned into a boolean before it decides on the text, because an empty string would
  // otherwise land bare in the View, and React Native takes strings only inside a text component.
  const { bio } = profile.person;
  return (
    <View style={styles.upper}>
      <PersonSummary profile={profile}>
        <Avatar avatar={profile.avatar} width={50} style={styles.avatar} />
      </PersonSummary>
      {!!bio && (
        <KvText numberOfLines={5} style={styles.bio}>
          {bio}
        </KvText>
      )}
    </View>
  );
}

/**
 * Only details that can be opened become lines: the phone number "06 12" has the address
 * `tel:0612` and is shown, while a city has none and is left out. A missing address is undefined
 * and not an empty string, so the check puts no bare string into the gradient.
 */
function LowerPart({ profile }: { profile: MiniProfile }) {
  const openLink = useOpenLink();
  return (
    <BrandGradient style={styles.lower}>
      {getContactDetails(profile).map(
        ({ field, value, address }) =>
          address && (
            <Touchable
              key={field}
              accessibilityRole="link"
              onPress={() => openLink(address)}
              style={styles.line}
            >
              <KvText style={styles.contact}>{value}</KvText>
            </Touchable>
          ),
      )}
    </BrandGradient>
  );
}

/**
 * The card's height limit makes a long profile scroll inside it, and the hidden overflow cuts the
 * gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxHeight: '80%',
    overflow: 'hidden',
    borderRadius: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  waiting: { minHeight: 186 },
  upper: { alignItems: 'center', padding: SPACING_L, paddingBottom: SPACING_M },
  avatar: { marginBottom: SPACING_S },
  bio: { marginTop: SPACING_S, fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
  lower: { alignItems: 'center', paddingTop: 25, paddingBottom: SPACING_S },
  line: { justifyContent: 'center', minHeight: 44, maxWidth: '100%', paddingHorizontal: SPACING_M },
  contact: { fontSize: 17, color: COLOR_WHITE_DEFAULT, textAlign: 'center' },
});
