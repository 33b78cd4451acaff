/*
 * Builds the rows of a settings menu. ButtonContainer draws a pressable row around the sign it is
 * handed, and NavBar fills it with a chevron and a press that opens a route. The caller passes a
 * title that is already translated, since it goes unchanged to both the visible text and the
 * screen reader's label.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { COLOR_GREY_NIGHT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { SettingsLine } from './SettingsPage';

type RowProps = { title: string; onPress: () => void; children: ReactNode };

/** A row of a settings menu, with a sign at its right and a line under it. */
export function ButtonContainer({ title, onPress, children }: RowProps) {
  return (
    <>
      <Touchable aria-label={title} onPress={onPress} style={styles.row}>
        <KvText style={styles.title}>{title}</KvText>
        {children}
      </Touchable>
      <SettingsLine />
    </>
  );
}

type Props = {
  title: string;
  /**
   * A closed list: a menu entry for another route fails the type check until its name is added
   * here.
   */
  route: 'PersonalInformations' | 'Emails' | 'DeleteAccount' | 'EmailFrequencyAccount';
};

export function NavBar({ title, route }: Props) {
  const navigation = useNavigation();
  return (
    <ButtonContainer title={title} onPress={() => openRoute(navigation, route)}>
      <KvIcon name="chevron-right" size={15} color={COLOR_GREY_NIGHT} />
    </ButtonContainer>
  );
}

/**
 * The title's flex of 1 takes the free width and so pushes the sign to the right edge. With
 * minHeight, a title on two lines can stretch the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 50,
    paddingHorizontal: SPACING_M,
  },
  title: { flex: 1 },
});
