import { useNavigation } from '@react-navigation/native';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { noticesActions } from '../../session/notices';
import { useAppDispatch, useAppStore } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { getAbsoluteUrl } from '../../ui/links/absoluteUrl';
import { RemoteImage } from '../../ui/media/RemoteImage';
import { openRoute } from '../../ui/routes/openRoute';
import { usePlace } from '../../ui/routes/usePlace';
import { enterBehindCharter } from '../enterBehindCharter';
import { JoinTypeRequest } from '../joinTypes';
import { openPortal } from '../openPortal';
import { entering, joinOrg } from '../requests';

export type FederationEntry = { id: number; name: string; logo: string; color?: string };

/** An organization of the federation: whoever presses it enters, or asks to. */
export function FederationItem({ item }: { item: FederationEntry }) {
  const { id, name, logo } = item;
  const navigation = useNavigation();
  const markPlace = usePlace();
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const lookingForCharter = `charter of organization ${id}`;
  const isAsking = useIsPressed(entering(id));
  const isJoining = useIsPressed(lookingForCharter) || isAsking;

  // The platform names a charter only to members: whoever has just joined doesn't know of it yet.
  const enter = (isHere: () => boolean) =>
    press(lookingForCharter, async () => {
      await dispatch(noticesActions.getNotice());
      if (!isHere()) return;
      enterBehindCharter(getState, navigation, id, () => openPortal(navigation, id, name));
    });
  const askToJoin = () => {
    openRoute(navigation, 'Online', {
      screen: 'JoinNetworkRequest',
      params: { item, type: JoinTypeRequest.ORG_REQUEST, required: true },
    });
  };
  const onPress = () => {
    const isHere = markPlace();
    const onRefused = () => isHere() && askToJoin();
    dispatch(joinOrg(String(id), () => enter(isHere), onRefused));
  };

  return (
    <Touchable aria-busy={isJoining} disabled={isJoining} onPress={onPress} style={styles.row}>
      {!!logo && (
        <RemoteImage source={getAbsoluteUrl(logo)} accessible={false} style={styles.logo} />
      )}
      <KvText numberOfLines={1} style={styles.name}>
        {name.toUpperCase()}
      </KvText>
      {isJoining ? (
        <ActivityIndicator color={COLOR_GREY_NIGHT} />
      ) : (
        <KvIcon name="chevron-left" size={14} color={COLOR_GREY_NIGHT} style={styles.chevron} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 56,
    paddingHorizontal: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  logo: { width: 30, height: 30, borderRadius: 4 },
  name: { flex: 1 },
  chevron: { transform: [{ rotate: '180deg' }] },
});
