/*
 * Shows the picture and summary of a person, with what depends on the viewer's relation to them. A
 * blocked person gets a red mark on the picture and a notice below the summary. The talk button
 * depends on `startConversation` alone: the function is both the permission to show it and its
 * action. The two conditions are independent of each other.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { MiniProfile } from '../../tables/profiles';
import {
  COLOR_GREY_LIGHT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { PersonSummary } from '../components/PersonSummary';
import { HEAD } from './measures';

type Props = { profile: MiniProfile; isBlockedProfile: boolean; startConversation?: () => void };

/**
 * Kept outside the component, so `Avatar` receives the same object on every render.
 */
const RIM = { borderWidth: 4, borderColor: COLOR_WHITE_DEFAULT };

export function ProfileUpperPart({ profile, isBlockedProfile, startConversation }: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  // The mark and the talk button follow the avatar in the same box, so they are drawn over it. The
  // notice opens with the warning sign; the second character of the pair asks for its emoji form.
  return (
    <View style={styles.part}>
      <PersonSummary profile={profile}>
        <View style={styles.picture}>
          <Avatar avatar={profile.avatar} width={HEAD.picture} border={RIM} />
          {isBlockedProfile && (
            <KvIcon
              name="restricted-sphere"
              size={23}
              color={COLOR_RED_BRIGHT}
              style={styles.mark}
            />
          )}
          {startConversation && (
            <KvButton
              aria-label={t('miniprofileModal-start-discuss')}
              circleButton
              height={HEAD.talkButton}
              shadow={3}
              onPress={startConversation}
              style={styles.talk}
            >
              <KvIcon name="chat-o" size={HEAD.talkIcon} color={config.color.primary} />
            </KvButton>
          )}
        </View>
      </PersonSummary>
      {isBlockedProfile && (
        <KvText style={styles.notice}>{`\u26A0\uFE0F ${t('block-profile-inset')}`}</KvText>
      )}
    </View>
  );
}

/**
 * `picture` is the frame for the absolute `mark` and `talk`. The mark's left offset equals the
 * frame's horizontal padding, which puts it at the avatar's left edge, so the two values must
 * change together. Its radius of 12 is just over half of the 23-point icon and makes the white
 * backing round. `HEAD.top` keeps the content clear of the header bar.
 */
const styles = StyleSheet.create({
  part: {
    alignItems: 'center',
    paddingTop: HEAD.top,
    paddingHorizontal: SPACING_M,
    paddingBottom: SPACING_S,
  },
  picture: { paddingHorizontal: SPACING_L, paddingBottom: SPACING_S },
  mark: {
    position: 'absolute',
    top: 0,
    left: SPACING_L,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  talk: { position: 'absolute', right: 8, bottom: 3 },
  notice: {
    marginTop: SPACING_S,
    padding: SPACING_S,
    borderRadius: 4,
    backgroundColor: COLOR_GREY_LIGHT,
    fontFamily: FONT_REGULAR,
    lineHeight: 20,
  },
});
