import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { HeaderDoubleIconRight } from '../../ui/headers/HeaderDoubleIconRight';
import { openRoute } from '../../ui/routes/openRoute';
import { readTrunes } from '../posts/readMarks';
import { getNameSelector, getNewsSelector, getOrgIdSelector } from '../selectors';

/** The sphere's name, which offers to mark all as read, the search and the pencil. */
export function useFeedHeader(externalId: string, canWrite: boolean) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const title = useAppSelector((state) => getNameSelector(state, { externalId }));
  const hasNews = useAppSelector((state) => getNewsSelector(state, { externalId }) > 0);
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId })) ?? undefined;

  useLayoutEffect(() => {
    const offerReadAll = () =>
      openRoute(navigation, 'ActionMenuModal', {
        buttonsData: [
          {
            icon: 'flag',
            name: t('spherePage-read-all'),
            onPress: () => dispatch(readTrunes(externalId)),
          },
        ],
      });
    const search = () =>
      openRoute(navigation, 'UnifiedSearch', {
        scope: 'SPHERE',
        category: 'messages',
        orgId,
        sphereId: externalId,
      });
    const write = () => openRoute(navigation, 'NewMessage', { externalId }, externalId);
    navigation.setOptions({
      title,
      titleAction: hasNews ? offerReadAll : undefined,
      headerRight: () => (
        <HeaderDoubleIconRight
          firstIcon={{ icon: 'search', iconSize: 22, onPress: search }}
          secondIcon={
            canWrite
              ? { icon: 'edit', accessibilityLabel: t('feed-new-post'), onPress: write }
              : undefined
          }
        />
      ),
    });
  }, [navigation, dispatch, t, externalId, title, hasNews, orgId, canWrite]);
}
