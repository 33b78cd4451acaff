/*
 * Shows a card with a sphere's name, description and administrators, with its logo set across the
 * card's top edge. Everything on it is read from the store by the route's externalId, and only the
 * administrators are asked for here, by the Admins part once it is mounted. The enter button and
 * the one that marks posts as read both hand their action to close instead of running it
 * themselves, so leaving the modal and acting go through one path. Dismissing the modal calls
 * close with no action.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { AdminsList } from '../../orgs/AdminsList';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
  COLOR_TRANSPARENT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { Modal } from '../../ui/dialogs/Modal';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { openSphere } from '../openSphere';
import { readTrunes } from '../posts/readMarks';
import { SphereLogo } from '../SphereLogo';
import {
  getAdminsSelector,
  getDescriptionSelector,
  getImageSelector,
  getNameSelector,
  getNewsSelector,
  getTypeSelector,
} from '../selectors';
import { adminsLoad, getAdmins } from '../settings/requests';
import { useSphereColor } from '../useSphereColor';

export type SphereResumeRouteParams = {
  externalId: string;
  /** The tile's own way in, past the charters: it runs in place of opening the sphere. */
  checkForCharter?: () => void;
};

/**
 * Half of this, 27, is used twice: as the sheet's top padding, so that the logo at top 0 has its
 * middle on the card's upper edge, and as the top padding inside the card, so that the name starts
 * below the logo's lower half. Change the size here and all of these follow.
 */
const LOGO = 54;
/**
 * The enter button has a bottom margin of minus half this, -17.5, which pulls the grey lower part
 * up under it until the button straddles the border of the two. The lower part's top padding of 35
 * then leaves 17.5 clear below the button.
 */
const BUTTON = 35;

/** One of the user's spheres in brief, after a long press on its tile. */
export function SphereResumeModal({ route }: ScreenProps<SphereResumeRouteParams>) {
  const { externalId, checkForCharter } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const name = useAppSelector((state) => getNameSelector(state, { externalId }));
  const description = useAppSelector((state) => getDescriptionSelector(state, { externalId }));
  const image = useAppSelector((state) => getImageSelector(state, { externalId }));
  const type = useAppSelector((state) => getTypeSelector(state, { externalId }));
  // Falls back to 0 for a sphere that isn't in the user's list, which hides the button for reading
  // everything.
  const news = useAppSelector((state) => getNewsSelector(state, { externalId }));
  const color = useSphereColor(externalId);

  // A given checkForCharter replaces the plain opening entirely, so it has to open the sphere
  // itself once its checks have passed.
  const enter = checkForCharter ?? (() => openSphere(navigation, externalId));

  // The logo is a sibling of the card, not its child, because the card hides its overflow and
  // would cut off the upper half. It comes after the card so that it is drawn on top. With
  // box-none the sheet takes no touches of its own, so a press on the clear strip beside the logo
  // reaches what lies behind.
  return (
    <Modal onClose={() => close()}>
      <View pointerEvents="box-none" style={styles.sheet}>
        <View style={styles.card}>
          <ScrollView bounces={false}>
            <View style={styles.upper}>
              <KvText role="heading" numberOfLines={1} style={styles.name}>
                {name}
              </KvText>
              {!!description && (
                <>
                  <View style={styles.bar} />
                  <KvText numberOfLines={3} style={styles.description}>
                    {description}
                  </KvText>
                </>
              )}
            </View>
            <KvButton
              height={BUTTON}
              shadow={10}
              buttonColor={color}
              onPress={() => close(enter)}
              style={styles.enter}
            >
              <KvText style={styles.enterLabel}>{t('sphereModal-enter')}</KvText>
            </KvButton>
            <View style={styles.lower}>
              <Admins externalId={externalId} />
              {news > 0 && (
                <KvButton
                  height={BUTTON}
                  buttonColor={COLOR_TRANSPARENT}
                  onPress={() => close(() => dispatch(readTrunes(externalId)))}
                  style={styles.readAll}
                >
                  <KvText style={styles.readAllLabel}>{t('spherePage-read-all')}</KvText>
                </KvButton>
              )}
            </View>
          </ScrollView>
        </View>
        <SphereLogo color={color} image={image} type={type} containerStyle={styles.logo} />
      </View>
    </Modal>
  );
}

/**
 * Kept apart from the modal so that its request and its waiting state redraw this section alone.
 */
function Admins({ externalId }: { externalId: string }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const admins = useAppSelector((state) => getAdminsSelector(state, { externalId }));
  // Looks up the load under the same key that getAdmins puts in its meta; with another key the
  // spinner would follow some other load.
  const { isWaiting } = useLoad(adminsLoad(externalId));

  // Asks again at each mount and whenever externalId changes, even if administrators are already
  // stored. Those stay on screen meanwhile, since the spinner needs an empty list.
  useEffect(() => {
    dispatch(getAdmins(externalId));
  }, [dispatch, externalId]);

  // With nothing to list, the spinner shows only during the wait. After that the section is left
  // out without a message, whether the answer was empty or the load failed.
  if (admins.length === 0) {
    return isWaiting && <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.waiting} />;
  }
  return (
    <View style={styles.admins}>
      <View style={styles.heading}>
        <KvIcon name="badge-star" size={17} />
        <KvText style={styles.headingText}>
          {t('sphereModal-admins', { count: admins.length })}
        </KvText>
      </View>
      <AdminsList admins={admins} />
    </View>
  );
}

/**
 * The card may shrink, which React Native views don't do by default, so that a long content stays
 * within the sheet's 80% and scrolls. The enter button needs its zIndex because the lower part is
 * drawn after it and has a background that would cover its bottom half.
 */
const styles = StyleSheet.create({
  sheet: { width: '90%', maxHeight: '80%', paddingTop: LOGO / 2 },
  logo: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    borderWidth: 2,
    borderRadius: LOGO / 2,
    borderColor: COLOR_WHITE_DEFAULT,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  card: {
    flexShrink: 1,
    overflow: 'hidden',
    borderRadius: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  upper: { alignItems: 'center', gap: SPACING_S, padding: SPACING_L, paddingTop: LOGO / 2 },
  name: { maxWidth: '100%', marginTop: SPACING_L, fontSize: 18 },
  bar: { width: 70, height: 3, borderRadius: 2, backgroundColor: COLOR_GREY_MEDIUM },
  description: { color: COLOR_BLACK_LIGHT, lineHeight: 20, textAlign: 'center' },
  enter: { zIndex: 1, alignSelf: 'center', width: '50%', marginBottom: -BUTTON / 2 },
  enterLabel: { color: COLOR_WHITE_DEFAULT, fontSize: 17 },
  lower: {
    gap: SPACING_L,
    paddingTop: BUTTON,
    paddingBottom: SPACING_L,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  // As high as the administrators will be: the buttons stay under the finger when these arrive.
  waiting: { height: 96 },
  admins: { minHeight: 96, gap: SPACING_S },
  heading: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: SPACING_XS },
  headingText: { fontSize: 14, fontFamily: FONT_BOLD },
  readAll: { alignSelf: 'center', maxWidth: '80%', borderWidth: 1, borderColor: COLOR_RED_BRIGHT },
  readAllLabel: { color: COLOR_RED_BRIGHT },
});
