/*
 * Provides the entry form's screen as a blank page with a close button in its header, wrapped so
 * that another component can take its place. The blank page uses none of the route's parameters;
 * they are declared for whoever opens or replaces the screen.
 */
import { type ParamListBase, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { CustomScreensKeys } from '../../config/CustomComponentsProvider';
import { FormPage } from '../../ui/forms/FormPage';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { Spacer } from '../../ui/layout/Spacer';
import { withComponentOverride } from '../../ui/withComponentOverride';

export type OrgFormRouteParams = { orgId: number; formId?: number };

/** An empty page: each build brings an entry form of its own. */
function EmptyOrgFormScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  // Setting options updates the navigator, which React does not allow during the render of another
  // component, hence the effect.
  useEffect(() => {
    navigation.setOptions({
      headerLeft: undefined,
      headerRight: () => (
        <HeaderRight icon="close" iconSize={16} onPress={() => navigation.goBack()} />
      ),
    });
  }, [navigation]);
  return (
    <FormPage>
      <Spacer />
    </FormPage>
  );
}
// The wrapper below receives the component with this key already set.
EmptyOrgFormScreen.displayName = CustomScreensKeys.OrgFormScreen;

export const OrgFormScreen = withComponentOverride(EmptyOrgFormScreen);
