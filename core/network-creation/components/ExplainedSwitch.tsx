import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Touchable } from '../../ui/buttons/Touchable';
import type { MoreInfoRouteParams } from '../../ui/dialogs/MoreInfo';
import { SwitchRow } from '../../ui/forms/SwitchRow';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';

type Props = {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  moreInfo: MoreInfoRouteParams;
};

/** A switch with a link to what it means. */
export function ExplainedSwitch({ moreInfo, ...row }: Props) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const navigation = useNavigation();
  return (
    <View>
      <SwitchRow {...row} />
      <Touchable
        onPress={() => openRoute(navigation, 'MoreInfoModal', moreInfo)}
        style={styles.link}
      >
        <KvText style={[styles.label, { color: primary }]}>{t('learn-more')}</KvText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // Its 44 points reach into the room that the row and the page leave around it.
  link: { alignSelf: 'flex-start', height: 44, marginTop: -8, marginBottom: -12 },
  label: { fontSize: 14, textDecorationLine: 'underline' },
});
