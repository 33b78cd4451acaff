import { useNavigation } from '@react-navigation/native';
import { createContext, useContext, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DiscussionGuest } from '../../../discussions/types';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { UnifiedSearchApiEndpoints } from '../../search/endpoints';
import { PersonChoice } from '../../search/PersonChoice';
import { searchPeople } from '../../search/requests';
import { isPerson } from '../../search/searchResults';
import { DynamicSelectorList } from '../../search/selection/DynamicSelectorList';
import { useUnifiedSearch } from '../../search/useUnifiedSearch';
import { selectLogin } from '../../session/auth';
import { useAppSelector } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { SPACING_M } from '../../theme/theme';
import { type SelectorItem, SelectorType } from '../../ui/forms/selector';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { KvIcon } from '../../ui/KvIcon';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { HeaderSpinner } from './HeaderSpinner';

const CREATION = 'new discussion';

/** The rooms know people by their external id: without one, nobody can be invited. */
function toGuest({ meta }: SelectorItem): DiscussionGuest | undefined {
  if (!isPerson(meta) || !meta.externalId) return undefined;
  const { externalId, login, firstName, lastName, avatar } = meta;
  return { id: externalId, login, firstName, lastName, avatar: { url: avatar ?? '' } };
}

const ChosenContext = createContext<SelectorItem[]>([]);

/** Where a discussion starts: with one person or with several. */
export function SelectContacts() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { createNewDiscussion } = useDiscussionsContext();
  const ownLogin = useAppSelector(selectLogin);
  const isCreating = useIsPressed(CREATION);
  const [chosen, setChosen] = useState<SelectorItem[]>([]);
  const search = useUnifiedSearch(UnifiedSearchApiEndpoints.SEARCH_PEOPLE, searchPeople);
  const offered = search.data.filter((item) => item.key !== ownLogin && toGuest(item));
  const leftOut = search.data.length - offered.length;

  useLayoutEffect(() => {
    const create = () =>
      press(CREATION, () => createNewDiscussion(chosen.flatMap((item) => toGuest(item) ?? [])));
    navigation.setOptions({
      headerRight: () =>
        isCreating ? (
          <HeaderSpinner />
        ) : (
          <HeaderRight label={t('common-create')} disabled={chosen.length === 0} onPress={create} />
        ),
    });
  }, [navigation, t, chosen, isCreating, createNewDiscussion]);

  return (
    <ChosenContext value={chosen}>
      <DynamicSelectorList
        {...search}
        data={offered}
        totalCount={search.totalCount && search.totalCount - leftOut}
        type={SelectorType.SEARCH_MULTISELECT}
        selectedData={chosen}
        setSelectedData={setChosen}
        inputPlaceholder={t('search-my-network')}
        OverrideRenderItem={Contact}
      />
    </ChosenContext>
  );
}

function Contact({ item }: { item: SelectorItem }) {
  const { config } = useConfigContext();
  const isChosen = useContext(ChosenContext).some(({ key }) => key === item.key);
  return (
    <View style={styles.contact}>
      <PersonChoice item={item} />
      {isChosen && <KvIcon name="check-circle" size={20} color={config.color.primary} />}
    </View>
  );
}

const styles = StyleSheet.create({
  contact: { flexDirection: 'row', alignItems: 'center', paddingRight: SPACING_M },
});
