/*
 * Shows one person's profile on a full screen, under a coloured band and a floating header bar.
 * `useMiniProfile` supplies the record and the state of its loading, and from these the page
 * chooses between the profile, a failure with a retry, and the placeholder. The hooks for the menu
 * and the conversation return a function or undefined, and the matching button appears with the
 * function. A refused request leads to an alert, after which the screen closes itself.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { isBlockedUserSelector } from '../../spheres/posts/selectors';
import { useAppSelector } from '../../store/hooks';
import { baseStyles, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import { openRoute } from '../../ui/routes/openRoute';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { BrandGradient } from '../components/BrandGradient';
import type { ProfileRouteParams } from '../openProfile';
import { useMiniProfile } from '../useMiniProfile';
import { HEAD } from './measures';
import { PlaceholderRender } from './PlaceholderRender';
import { ProfileHeaderBar } from './ProfileHeaderBar';
import { ProfileUpperPart } from './ProfileUpperPart';
import { Tabs } from './Tabs';
import { useProfileMenu } from './useProfileMenu';
import { useStartConversation } from './useStartConversation';

/** One person in one context: everywhere, in a sphere or in an organization. */
export function Profile({ route: { params } }: ScreenProps<ProfileRouteParams>) {
  // `close` can take a callback, as the profile menu uses it, so the header bar gets a wrapper
  // that passes no argument on.
  const { close } = useClosing();
  const { id, profile, isOwn, isRefused, lost, reload } = useMiniProfile(params);
  // Stays undefined for the user's own profile and until a record has arrived. Both hooks below
  // then return undefined, which hides the menu and the talk button.
  const other = isOwn ? undefined : profile;
  const isBlocked = useAppSelector((state) =>
    isBlockedUserSelector(state, { login: other?.person.login }),
  );
  const openMenu = useProfileMenu(other?.person, isBlocked, params.moreActionsList);
  const startConversation = useStartConversation(id, other, params);
  useNotFoundAlert(isRefused);

  // The safe area leaves out the top edge so that the band reaches under the status bar; the
  // header bar adds that inset itself. The bar comes last in order to lie above the content and
  // receive the touches. A loaded profile goes before a failure, so a failed reload doesn't
  // replace what is already shown.
  return (
    <View style={styles.page}>
      <SafeAreaView edges={['left', 'bottom', 'right']} style={baseStyles.flex1}>
        <BrandGradient style={styles.band} />
        {profile && (
          <FadeIn>
            <ProfileUpperPart
              profile={profile}
              isBlockedProfile={isBlocked}
              startConversation={startConversation}
            />
            <Tabs of={id} profile={profile} profileType={params.type} entityId={params.entityId} />
          </FadeIn>
        )}
        {!profile &&
          (lost ? <EmptyComponent failure={lost} onRetry={reload} /> : <PlaceholderRender />)}
      </SafeAreaView>
      <ProfileHeaderBar onClose={() => close()} onMore={openMenu} />
    </View>
  );
}

/** However the alert is closed, the profile goes with it. */
function useNotFoundAlert(isRefused: boolean) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { close } = useClosing();
  // Opening the alert takes the focus from this screen, and closing it gives the focus back, which
  // runs the effect a second time. This ref tells the two runs apart: the first opens the alert,
  // the second closes the profile. As a ref it changes without a render.
  const hasTold = useRef(false);
  // An effect event reads the latest `t`, `navigation` and `close` without making them
  // dependencies. Otherwise a new identity of one of them could run the effect again and close the
  // profile too early.
  const tellOrClose = useEffectEvent(() => {
    if (hasTold.current) return close();
    hasTold.current = true;
    openRoute(navigation, 'AlertModal', { message: t('miniprofileModal-not-found') });
  });
  useEffect(() => {
    if (isRefused && isFocused) tellOrClose();
  }, [isRefused, isFocused]);
}

function FadeIn({ children }: { children: ReactNode }) {
  const opacity = useSharedValue(0);
  // The fade starts when this component mounts, which is when the profile first becomes available.
  // Later updates of the record keep it mounted and don't replay the 800 ms.
  useMount(() => opacity.set(withTiming(1, { duration: 800, easing: Easing.out(Easing.cubic) })));
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[baseStyles.flex1, fading]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: HEAD.band },
});
