/*
 * Lets the user choose a network among the store's profile stubs and go on to the form for a new
 * profile in it. The selector screen hands back an item, which is matched with the stubs by
 * profile key. The box, the button and the form's parameters all follow from the matched stub and
 * not from the item.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { getProfileKey } from '../../tables/profilesV2';
import { COLOR_WHITE_DEFAULT, SPACING_L, SPACING_M } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { type SelectorItem, SelectorType } from '../../ui/forms/selector';
import { KvText } from '../../ui/KvText';
import { openRoute } from '../../ui/routes/openRoute';
import { textStyles } from '../../ui/styles/textStyles';
import { ChoiceBox } from './elements/ChoiceBox';
import { NetworkName } from './NetworkName';
import { getNewProfiles } from './newProfiles';

/** Chooses the network that gets a new profile. */
export function AddProfile() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const stubs = useAppSelector(getNewProfiles);
  const [choice, setChoice] = useState<SelectorItem>();
  // Matched again on each render, so a choice whose stub has left the store's list no longer
  // counts, and the button is disabled again.
  const chosen = stubs.find((stub) => getProfileKey(stub) === choice?.key);

  // The keys must come from `getProfileKey`, as the match above compares them with it. The stub
  // travels along in `meta`, from which `NetworkEntry` draws its row.
  const choose = () =>
    openRoute(navigation, 'SelectorList', {
      type: SelectorType.SELECT,
      title: t('choose-network'),
      initialValues: stubs.map((stub) => ({
        key: getProfileKey(stub),
        value: stub.entity?.name ?? '',
        meta: stub,
      })),
      OverrideRenderItem: NetworkEntry,
      // Only the first item is taken, and an empty selection clears the choice.
      action: ([item]) => setChoice(item),
    });
  // The button is disabled without a choice; the check also lets TypeScript treat `chosen` as set.
  const create = () =>
    chosen &&
    openRoute(navigation, 'EditProfile', { type: chosen.type, entity: chosen.entity, isNew: true });

  return (
    <View style={styles.page}>
      <KvText role="heading" style={textStyles.h1}>
        {t('create-new-profile')}
      </KvText>
      <ChoiceBox
        label={t('choose-network')}
        placeholder={t('monoselect-placeholder')}
        chosen={chosen?.entity?.name}
        onPress={choose}
      >
        {chosen && <NetworkName owner={chosen} />}
      </ChoiceBox>
      <Button disabled={!chosen} onPress={create}>
        {t('validate').toLocaleUpperCase()}
      </Button>
    </View>
  );
}

/**
 * An item without `meta` is drawn with an empty owner.
 */
function NetworkEntry({ item }: { item: SelectorItem }) {
  return <NetworkName owner={item.meta ?? {}} style={styles.entry} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: SPACING_L, padding: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  entry: { padding: SPACING_M },
});
