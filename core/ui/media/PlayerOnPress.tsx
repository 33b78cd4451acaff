import { type ReactElement, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';

/** Each is a web view: a hundred fit into one post, and would end the app of all who open it. */
export const MOST_PLAYERS = 3;

type Props = { url: string; height: number; waitsForPress: boolean; children: ReactElement };

/** A video's player: the first of a screen load by themselves, the others once they are pressed. */
export function PlayerOnPress({ url, height, waitsForPress, children }: Props) {
  const { t } = useTranslationContext();
  const [isPressed, setIsPressed] = useState(false);
  if (!waitsForPress || isPressed) return children;
  return (
    <Touchable
      aria-label={`${t('video')} ${url}`}
      onPress={() => setIsPressed(true)}
      style={[styles.waiting, { height }]}
    >
      <KvIcon name="player" size={40} color={COLOR_WHITE_DEFAULT} />
      <KvText numberOfLines={1} style={styles.address}>
        {url}
      </KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  waiting: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'black' },
  address: { margin: SPACING_S, fontSize: 12, color: COLOR_WHITE_DEFAULT },
});
