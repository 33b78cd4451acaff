import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { FONT_REGULAR, SPACING_L, SPACING_M, SPACING_XL } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { BottomSheets } from '../../ui/dialogs/BottomSheets';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { type BlockModalRouteParams, BlockModalType } from './targets';

/** Each kind's list in the store, its word in the texts' keys, and its two actions. */
const KINDS = {
  [BlockModalType.USER]: ['users', 'profile', 'BLOCK_USER', 'UNBLOCK_USER'],
  [BlockModalType.MESSAGE]: ['messages', 'message', 'HIDE_MESSAGE', 'RESTORE_MESSAGE'],
  [BlockModalType.COMMENT]: ['comments', 'comment', 'HIDE_COMMENT', 'RESTORE_COMMENT'],
} as const;

/** Hides a person, a post or a comment on this phone, or shows it again. */
export function BlockModal({ route }: ScreenProps<BlockModalRouteParams>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const { type, id, completeName } = route.params;
  const [list, word, block, unblock] = KINDS[type];
  const isBlocked = useAppSelector(({ blocked }) => blocked[list].some((held) => held === id));
  const verb = isBlocked ? 'unblock' : 'block';
  const title =
    type === BlockModalType.USER ? `${t(verb)} ${completeName ?? ''}`.trim() : t(`${verb}-${word}`);
  const toggle = () => dispatch({ type: isBlocked ? unblock : block, payload: { id } });

  return (
    <BottomSheets withCross onClose={() => close()}>
      <View style={styles.content}>
        <KvText role="heading" style={styles.title}>
          {title}
        </KvText>
        <Separator />
        <KvText style={styles.description}>{t(`${verb}-${word}-modal`)}</KvText>
        <Button onPress={() => close(toggle)}>{t(verb)}</Button>
      </View>
    </BottomSheets>
  );
}

const styles = StyleSheet.create({
  content: { gap: SPACING_M, padding: SPACING_L, paddingTop: 17 },
  title: { fontSize: 18, textAlign: 'center', marginHorizontal: SPACING_XL },
  description: { fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
});
