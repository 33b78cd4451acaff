/*
 * Shows a person's picture, their name as a heading with a mark if they are verified, and their
 * handle. The handle takes the heading's place when there is no complete name.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_LIGHT, COLOR_BLUE_DEFAULT, SPACING_XS, SPACING_XXS } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { textStyles } from '../../ui/styles/textStyles';

type Props = {
  completeName?: string;
  login: string;
  verified?: boolean;
  /** The person's picture, with the room under it. */
  children?: ReactNode;
};

export function MiniProfileHeader({ completeName, login, verified = false, children }: Props) {
  const { t } = useTranslationContext();
  const handle = `@${login}`;
  return (
    <View style={styles.block}>
      {children}
      <View style={styles.title}>
        <KvText role="heading" style={[textStyles.h1, styles.name]}>
          {completeName || handle}
        </KvText>
        {verified && (
          <View accessible role="img" aria-label={t('profile-verified')}>
            <KvIcon name="certificate" size={20} color={COLOR_BLUE_DEFAULT} />
          </View>
        )}
      </View>
      {!!completeName && <KvText style={styles.login}>{handle}</KvText>}
    </View>
  );
}

/**
 * `flexShrink` lets a long name wrap inside the row instead of pushing the mark out of it.
 */
const styles = StyleSheet.create({
  block: { alignSelf: 'stretch', alignItems: 'center' },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACING_XS, maxWidth: '100%' },
  name: { flexShrink: 1, textAlign: 'center' },
  login: { marginTop: SPACING_XXS, color: COLOR_BLACK_LIGHT, textAlign: 'center' },
});
