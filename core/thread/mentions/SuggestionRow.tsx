import { StyleSheet, View } from 'react-native';
import { COLOR_BLACK_LIGHT, FONT_BOLD, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import type { Suggestion } from './requests';

export const ROW_HEIGHT = 45;

type Props = Suggestion & { color: string; onChoose: (mention: string) => void };

/** A person with picture and name, or a group or role as it is written. */
export function SuggestionRow({ mention, person, color, onChoose }: Props) {
  return (
    <Touchable onPress={() => onChoose(mention)} style={styles.row}>
      {person && <Avatar width={27} avatar={person.avatar} />}
      <View style={styles.texts}>
        <KvText numberOfLines={1} style={styles.name}>
          {person?.name ?? mention}
        </KvText>
        {person?.name && (
          <KvText numberOfLines={1} style={[styles.login, { color }]}>
            {mention}
          </KvText>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: ROW_HEIGHT,
    paddingHorizontal: SPACING_S,
  },
  texts: { flex: 1 },
  name: { color: COLOR_BLACK_LIGHT },
  login: { fontFamily: FONT_BOLD, fontSize: 12 },
});
