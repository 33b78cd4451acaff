import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { getProfile } from '../../profiles/selectors';
import { useAppSelector } from '../../store/hooks';
import { Markdown } from '../../text/Markdown';
import { COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { AnimatedAccordion } from '../../ui/accordion/AnimatedAccordion';
import { openRoute } from '../../ui/routes/openRoute';
import { getInfosSelector } from '../selectors';
import { HeaderSphereMessages } from './HeaderSphereMessages';

type Props = { externalId: string; color: string; canWrite: boolean };

const FOLDED = { mode: 'collapse', startRange: 92, verticalAnimation: 'top' } as const;

/** What stands above the first post: the sphere's information, and the prompt to write. */
export function FeedHead({ externalId, color, canWrite }: Props) {
  const navigation = useNavigation();
  const infos = useAppSelector((state) => getInfosSelector(state, { externalId }));
  const avatar = useAppSelector(
    (state) => getProfile(state, externalId).avatar ?? state.account.avatar,
  );
  return (
    <>
      {!!infos && (
        <AnimatedAccordion options={FOLDED}>
          <View style={styles.infos}>
            <Markdown string={infos} color={color} externalId={externalId} />
          </View>
        </AnimatedAccordion>
      )}
      <View style={styles.gap} />
      {canWrite && (
        <HeaderSphereMessages
          avatar={avatar}
          color={color}
          onPress={() => openRoute(navigation, 'NewMessage', { externalId }, externalId)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  infos: { padding: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  gap: { height: SPACING_M },
});
