import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { HeaderLeft } from '../../ui/headers/HeaderLeft';
import type { HeaderOptions } from '../../ui/headers/headerOptions';
import { openingRules } from '../../ui/routes/openRoute';
import { Article } from '../articles/page/Article';
import { TREE } from '../articles/showTree';
import { Articles } from '../articles/tree/Articles';
import type { ArticleRouteParams } from '../openArticle';
import { PortalHeader } from './PortalHeader';
import { SearchButton } from './SearchButton';

const Stack = createNativeStackNavigator();

/** The tree of a portal's articles, and the pages opened over it. */
export function ArticlesTab({ orgId, onLeave }: { orgId: number; onLeave: () => void }) {
  const { t } = useTranslationContext();
  return (
    <Stack.Navigator
      UNSTABLE_router={openingRules}
      screenOptions={({ navigation, route }) => {
        const goBack = () =>
          navigation.getState().routes[0]?.key === route.key ? onLeave() : navigation.goBack();
        // A link may lead to another organization's article.
        const owner = (route.params as ArticleRouteParams | undefined)?.orgId ?? orgId;
        return {
          title: t('articles'),
          header: ({ options }) => (
            <PortalHeader options={options as HeaderOptions} orgId={owner} />
          ),
          headerLeft: () => <HeaderLeft icon="chevron-left" action={goBack} />,
        };
      }}
    >
      <Stack.Screen
        name={TREE}
        options={{ headerRight: () => <SearchButton orgId={orgId} category="articles" /> }}
      >
        {() => <Articles orgId={orgId} />}
      </Stack.Screen>
      <Stack.Screen name="Article" component={Article as ComponentType} />
    </Stack.Navigator>
  );
}
