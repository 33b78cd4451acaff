/*
 * Draws the grey band with the form's title and, while loading, a spinner at its end. A profile
 * with an entity shows that network's icon and name, and one without shows a translated title
 * chosen by type.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { type ProfileOwner, ProfileType } from '../../../tables/profilesV2';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  FONT_BOLD,
  SPACING_M,
  SPACING_S,
} from '../../../theme/theme';
import { KvText } from '../../../ui/KvText';
import { NetworkIcon } from '../NetworkIcon';

/** Says which profile the form edits. */
export function FormHeader({ type, entity, isLoading }: ProfileOwner & { isLoading: boolean }) {
  const { t } = useTranslationContext();
  // Used only when there is no entity, so every type but ENHANCED may fall to public-profile here:
  // a network's own name replaces it.
  const title = type === ProfileType.ENHANCED ? 'enhanced-profile' : 'public-profile';
  return (
    <View style={styles.band}>
      {entity && <NetworkIcon type={type} entity={entity} />}
      <KvText role="heading" numberOfLines={1} style={styles.title}>
        {entity ? entity.name : t(title)}
      </KvText>
      {isLoading && <ActivityIndicator color={COLOR_GREY_NIGHT} />}
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 40,
    paddingHorizontal: SPACING_M,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  title: { flex: 1, fontSize: 16, fontFamily: FONT_BOLD },
});
