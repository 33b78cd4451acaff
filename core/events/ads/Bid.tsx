import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  COLOR_GREY_NIGHT,
  COLOR_GREY_SEPARATOR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { DialogCard } from '../../ui/dialogs/DialogCard';
import { Modal } from '../../ui/dialogs/Modal';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { modalStyles } from '../../ui/styles/modalStyles';
import { type FilteredTags, filterTags } from './filterTags';
import { Tags } from './Tags';

export type BidRouteParams = { filteredTags?: FilteredTags };

/** All the tags of an ad. */
export function Bid({ route }: ScreenProps<BidRouteParams | undefined>) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const { type, categories, subcategories } = route.params?.filteredTags ?? filterTags();
  return (
    <Modal onClose={() => close()}>
      <DialogCard style={styles.card}>
        <Pressable accessible={false} tabIndex={-1} onPress={() => close()} style={styles.sections}>
          {!!type && <KvText style={styles.type}>{t(`ad-${type}`)}</KvText>}
          <Section title="ad-cat" tags={categories} color={COLOR_GREY_NIGHT} />
          <Section title="ad-subcat" tags={subcategories} color={COLOR_GREY_DARK} />
        </Pressable>
      </DialogCard>
    </Modal>
  );
}

function Section({ title, tags, color }: { title: string; tags: string[]; color: string }) {
  const { t } = useTranslationContext();
  if (tags.length === 0) return null;
  return (
    <>
      <View style={styles.heading}>
        <View style={styles.line} />
        <KvText role="heading" style={styles.title}>
          {t(title, { count: tags.length })}
        </KvText>
        <View style={styles.line} />
      </View>
      <Tags data={tags} bgColor={color} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { ...modalStyles.container, padding: 0 },
  sections: { gap: SPACING_M, padding: SPACING_L },
  type: {
    alignSelf: 'center',
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_M,
    borderWidth: 1,
    borderRadius: SPACING_L,
    borderColor: COLOR_GREY_NIGHT,
    fontSize: 17,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
  line: { flex: 1, height: 1, backgroundColor: COLOR_GREY_SEPARATOR },
  title: { color: COLOR_BLACK_LIGHT },
});
