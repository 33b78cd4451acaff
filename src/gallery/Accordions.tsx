import { StyleSheet, View } from 'react-native';
import { COLOR_BLUE_DEFAULT, COLOR_GREY_NIGHT, SPACING_S } from '../../core/theme/theme';
import {
  type AccordionOptions,
  AnimatedAccordion,
} from '../../core/ui/accordion/AnimatedAccordion';
import { TreeBar } from '../../core/ui/accordion/TreeBar';
import { KvText } from '../../core/ui/KvText';
import { textStyles } from '../../core/ui/styles/textStyles';
import { Section } from './Section';
import { ANNA, LONG_TEXT, nothing } from './samples';

export function Accordions() {
  const classic: AccordionOptions = { mode: 'classic', startRange: 0 };
  const collapse: AccordionOptions = { mode: 'collapse', startRange: 60, verticalAnimation: 'top' };
  const quarterTurn: [string, string] = ['0rad', `${Math.PI / 2}rad`];
  const custom = (title: string) => ({
    header: <KvText style={textStyles.h3}>{title}</KvText>,
    iconSize: 15,
    iconColor: COLOR_GREY_NIGHT,
  });
  return (
    <Section title="Akkordeons">
      <AnimatedAccordion label="Weitere Angaben zur Organisation und ihren Sphären" withSeparator>
        <KvText style={styles.padded}>{LONG_TEXT}</KvText>
      </AnimatedAccordion>
      <AnimatedAccordion label="Offen von Anfang an" options={{ ...classic, openAtStartup: true }}>
        <KvText>{LONG_TEXT}</KvText>
      </AnimatedAccordion>
      <AnimatedAccordion label="Gesperrt" options={{ ...classic, disabled: true }} />
      <AnimatedAccordion
        options={{
          mode: 'custom',
          startRange: 0,
          openWithDelay: 600,
          arrowAngleRange: quarterTurn,
          custom: custom('Öffnet sich von selbst'),
        }}
      >
        <KvText>{LONG_TEXT}</KvText>
      </AnimatedAccordion>
      <AnimatedAccordion
        options={{
          mode: 'custom',
          startRange: 0,
          disabled: true,
          custom: custom('Eigene Zeile, gesperrt'),
        }}
      />
      <AnimatedAccordion options={collapse}>
        <KvText style={styles.lines}>{LONG_TEXT}</KvText>
      </AnimatedAccordion>
      <View>
        <AnimatedAccordion
          label="Ein Ordner mit Artikeln und einem langen Namen"
          options={{
            mode: 'tree',
            startRange: 0,
            openAtStartup: true,
            arrowAngleRange: quarterTurn,
            tree: { onChevronPress: nothing, labelIcon: 'folder' },
          }}
        >
          <TreeBar
            title="Ein Artikel"
            icon="article"
            withWidthOffset
            withCaretMarginOffset
            onPress={nothing}
          />
          <TreeBar
            title="Mit Bild"
            logo={ANNA}
            color={COLOR_BLUE_DEFAULT}
            withWidthOffset
            withCaretMarginOffset
          />
        </AnimatedAccordion>
        <AnimatedAccordion
          label="Lädt"
          options={{
            mode: 'tree',
            startRange: 0,
            arrowAngleRange: quarterTurn,
            tree: { isLoading: true },
          }}
        />
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  padded: { paddingVertical: SPACING_S },
  lines: { lineHeight: 20 },
});
