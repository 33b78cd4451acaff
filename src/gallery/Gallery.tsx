/*
 * Assembles the pieces on one scrolling page and makes that page the first route of a stack of its
 * own. The sheets and dialogs are further routes of the same stack, so buttons on the page reach
 * them by name through the navigation context. Configuration and translations are read by the
 * pieces but not provided here, so they come from the surrounding tree.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { ScrollView, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { COLOR_GREY_BG, SPACING_L, SPACING_M } from '../../core/theme/theme';
import { DropDownHolder } from '../../core/ui/dialogs/DropDownHolder';
import { DropDownHost } from '../../core/ui/dialogs/DropDownHost';
import { dialog } from '../../core/ui/routes/routeOptions';
import { Accordions } from './Accordions';
import { Buttons, Fields, Icons, Progress, Texts } from './BasePieces';
import { Dialogs, dialogScreens } from './Dialogs';
import { FormPieces } from './FormPieces';
import { Headers } from './Headers';
import { People, Tabs } from './People';
import { Sheets, sheetScreens } from './Sheets';

/**
 * Created once at module level. A navigator made during a render would be a new component type
 * each time, and its routes would lose their state.
 */
const Stack = createNativeStackNavigator();

function Pieces() {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.sections}>
      <Headers />
      <Texts />
      <Buttons />
      <Fields />
      <Sheets />
      <Accordions />
      <Tabs />
      <People />
      <Progress />
      <Icons />
      <FormPieces />
      <Dialogs />
    </ScrollView>
  );
}

/** Every piece of the component kit in the states it has. Its importer loads it on demand. */
export default function Gallery() {
  // The banner host lies beside the NavigationContainer, so it stays mounted while routes change
  // and cannot use navigation hooks. Its ref hands the instance to DropDownHolder, which the
  // banner buttons depend on. Sheets all share the dialog options, while each entry of
  // dialogScreens brings its own.
  return (
    <GestureHandlerRootView style={styles.page}>
      <SafeAreaProvider>
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="Pieces" component={Pieces} />
            {Object.entries(sheetScreens).map(([name, component]) => (
              <Stack.Screen key={name} name={name} component={component} options={dialog} />
            ))}
            {dialogScreens.map((screen) => (
              <Stack.Screen key={screen.name} {...screen} />
            ))}
          </Stack.Navigator>
        </NavigationContainer>
        <DropDownHost ref={DropDownHolder.setDropDown} />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_GREY_BG },
  sections: { paddingVertical: SPACING_M, gap: SPACING_L },
});
