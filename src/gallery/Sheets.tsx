/*
 * Defines sample bottom sheets and loading screens and the buttons that open them. The table
 * sheetScreens drives both sides: Gallery registers a route for each entry, and Sheets draws a
 * button for each key, so a new entry appears in both places. Each sheet closes by going back in
 * the navigation, which works only while it is shown as a route.
 */
import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CustomComponentsProvider } from '../../core/config/CustomComponentsProvider';
import { SPACING_L, SPACING_M } from '../../core/theme/theme';
import { AuthLoading } from '../../core/ui/AuthLoading';
import { Button } from '../../core/ui/buttons/Button';
import {
  BottomSheets,
  LINE_HEIGHT,
  SCREEN_HEIGHT_PADDING_BOTTOM,
} from '../../core/ui/dialogs/BottomSheets';
import { TouchableItem } from '../../core/ui/dialogs/TouchableItem';
import { Checkbox } from '../../core/ui/forms/Checkbox';
import { KvText } from '../../core/ui/KvText';
import { PersonCard } from '../../core/ui/people/PersonCard';
import { textStyles } from '../../core/ui/styles/textStyles';
import { Section } from './Section';
import { LONG_TEXT, nothing } from './samples';

/**
 * The table is declared further down but read only during a render, when the module has been fully
 * evaluated. The key is button label and route name at once.
 */
export function Sheets() {
  const navigation = useNavigation<{ navigate: (name: string) => void }>();
  return (
    <Section title="Blätter">
      {Object.keys(sheetScreens).map((name) => (
        <Button key={name} onPress={() => navigation.navigate(name)}>
          {name}
        </Button>
      ))}
    </Section>
  );
}

/**
 * The delete item returns a promise that resolves after half a second, which gives isAsync
 * something to wait for. The last item turns off going back after a press, so its sheet stays
 * open.
 */
function ActionSheet() {
  const navigation = useNavigation();
  return (
    <BottomSheets withLine onClose={navigation.goBack}>
      <View style={styles.sheet}>
        <TouchableItem icon="edit" name="Nachricht bearbeiten" onPress={nothing} />
        <TouchableItem
          icon="duplicate"
          name="Text in die Zwischenablage kopieren"
          onPress={nothing}
        />
        <TouchableItem
          icon="delete"
          name="Löschen"
          isAsync
          onPress={() => new Promise((resolve) => setTimeout(resolve, 500))}
        />
        <TouchableItem icon="star" name="Bleibt offen" goBackAfterPress={false} onPress={nothing} />
      </View>
    </BottomSheets>
  );
}

function FloatingSheet() {
  const navigation = useNavigation();
  // Toggles the long text while the sheet is open, to show how it adapts when its content grows.
  // The checkbox calls the setter directly with the new value.
  const [isLong, setIsLong] = useState(false);
  return (
    <BottomSheets offset={40} withCross onClose={navigation.goBack}>
      <View style={styles.sheet}>
        <KvText style={[textStyles.h1, styles.title]}>Schwebend</KvText>
        <Checkbox label="Mehr Inhalt" value={isLong} onPress={setIsLong} />
        {isLong && <KvText>{LONG_TEXT}</KvText>}
      </View>
    </BottomSheets>
  );
}

function ListSheet() {
  const navigation = useNavigation();
  // Gives person1 to person30. The logins double as React keys and so must stay unique.
  const people = Array.from({ length: 30 }, (_, index) => `person${index + 1}`);
  // The padding at the end of the scroll content adds the line height to the bottom padding of the
  // screen, so that the last person can be scrolled clear of the lower edge.
  return (
    <BottomSheets
      withLine
      hitSlop={{ top: 0, height: 70 }}
      onClose={navigation.goBack}
      containerStyle={styles.list}
    >
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={{ paddingBottom: SCREEN_HEIGHT_PADDING_BOTTOM + LINE_HEIGHT }}
      >
        {people.map((login) => (
          <PersonCard key={login} login={login} style={styles.person} />
        ))}
      </ScrollView>
    </BottomSheets>
  );
}

/**
 * Draws the same loading screen as the entry before it, but under a provider of its own without
 * props. The nearest provider wins in React, so this one hides any provider further out.
 */
function CoreLoading() {
  return (
    <CustomComponentsProvider>
      <AuthLoading />
    </CustomComponentsProvider>
  );
}

/** Opened as routes of their own, as the app does it. */
export const sheetScreens: Record<string, ComponentType> = {
  Aktionsmenü: ActionSheet,
  'Schwebendes Blatt': FloatingSheet,
  'Blatt mit Liste': ListSheet,
  Ladebildschirm: AuthLoading,
  'Ladebildschirm des Kerns': CoreLoading,
};

/**
 * The list sheet has a fixed share of the height and its scroll view fills what is left. Without
 * that bound the scroll view could grow with its content instead of scrolling.
 */
const styles = StyleSheet.create({
  sheet: { padding: SPACING_L },
  title: { marginBottom: SPACING_M },
  list: { height: '80%' },
  scroll: { flex: 1, marginTop: SPACING_M },
  person: { marginHorizontal: SPACING_M },
});
