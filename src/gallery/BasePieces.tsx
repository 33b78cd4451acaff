import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../core/config/ConfigProvider';
import { Markdown } from '../../core/text/Markdown';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREEN_DEFAULT,
  COLOR_GREY_BG,
  COLOR_GREY_LIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
} from '../../core/theme/theme';
import { BaseText } from '../../core/ui/BaseText';
import { Button } from '../../core/ui/buttons/Button';
import { DoubleButton, EVENT_ACCEPT, EVENT_DECLINE } from '../../core/ui/buttons/DoubleButton';
import { KvButton } from '../../core/ui/buttons/KvButton';
import { Checkbox } from '../../core/ui/forms/Checkbox';
import { FormTextInput } from '../../core/ui/forms/FormTextInput';
import { KvTextError } from '../../core/ui/forms/KvTextError';
import { iconFont } from '../../core/ui/iconFont';
import { KvIcon } from '../../core/ui/KvIcon';
import { KvText } from '../../core/ui/KvText';
import { BaseShadow } from '../../core/ui/layout/BaseShadow';
import { Separator } from '../../core/ui/layout/Separator';
import { Size, Spacer } from '../../core/ui/layout/Spacer';
import { ProgressBar } from '../../core/ui/ProgressBar';
import { container } from '../../core/ui/styles/containers';
import { textStyles } from '../../core/ui/styles/textStyles';
import { Section } from './Section';
import { nothing } from './samples';

export function Texts() {
  const rows = container(COLOR_GREY_LIGHT);
  return (
    <Section title="Texte">
      <KvText>Grundtext in Roboto Medium</KvText>
      <BaseText>Text, der mit der Schrift des Telefons wächst</BaseText>
      <KvText style={textStyles.h1}>Überschrift 1</KvText>
      <KvText style={textStyles.h2}>Überschrift 2</KvText>
      <KvText style={textStyles.h3}>Überschrift 3</KvText>
      <KvText style={textStyles.regular}>Normal</KvText>
      <KvText style={textStyles.bold}>Fett</KvText>
      <KvText style={textStyles.italic}>Kursiv</KvText>
      <KvText style={textStyles.muted}>Gedämpft · 12. März</KvText>
      <KvTextError />
      <Markdown
        string={'**Auszeichnung** mit einem [Link](https://example.org)\n\n- und\n- einer Liste'}
        color={COLOR_BLUE_DEFAULT}
      />
      <Separator />
      <View style={rows.row_justify_center}>
        <KvText>links</KvText>
        <Separator orientation="vertical" size={1} />
        <KvText>rechts</KvText>
        <Spacer size={Size.XXXL} />
        <KvText>nach 30 Punkten</KvText>
      </View>
      <BaseShadow style={styles.card}>
        <KvText>Fläche mit Schatten</KvText>
      </BaseShadow>
    </Section>
  );
}

export function Buttons() {
  const { config } = useConfigContext();
  return (
    <Section title="Knöpfe">
      <Button onPress={nothing}>Anmeldung bestätigen</Button>
      <Button disabled>Anmeldung bestätigen</Button>
      <Button loading loadingProps={{ color: COLOR_WHITE_DEFAULT }}>
        Anmeldung bestätigen
      </Button>
      <View style={styles.row}>
        <KvButton shadow={5} onPress={nothing}>
          <KvText>Teilnehmen</KvText>
        </KvButton>
        <KvButton buttonColor={config.color.primary} onPress={nothing}>
          <KvText style={styles.white}>Ansehen</KvText>
        </KvButton>
        <KvButton
          aria-label="Hinzufügen"
          circleButton
          height={44}
          buttonColor={COLOR_BLUE_DEFAULT}
          shadow={5}
          onPress={nothing}
        >
          <KvIcon name="plus" size={18} color={COLOR_WHITE_DEFAULT} />
        </KvButton>
      </View>
      <DoubleButton textDecline="Ablehnen" textAccept="Zusagen" />
      <DoubleButton textDecline="Ablehnen" textAccept="Zusagen" disabled />
      <DoubleButton textDecline="Doch nicht teilnehmen" myChoice={EVENT_ACCEPT} />
      <DoubleButton textAccept="Doch teilnehmen" myChoice={EVENT_DECLINE} />
      <DoubleButton textDecline="Ablehnen" textAccept="Zusagen" isLoading />
      <DoubleButton myChoice={EVENT_ACCEPT} isLoading />
    </Section>
  );
}

export function Fields() {
  const [name, setName] = useState('Anna Schröder-Hohenstein');
  return (
    <Section title="Felder">
      <FormTextInput aria-label="Name" value={name} onChangeText={setName} valid />
      <FormTextInput placeholder="Straße und Hausnummer" valid />
      <FormTextInput aria-label="E-Mail" value="anna@" onChangeText={nothing} />
      <FormTextInput aria-label="Login" value="anna.schroeder" valid disabled editable={false} />
      <View>
        <Checkbox
          label="Ich habe die Nutzungsbedingungen gelesen und stimme ihnen zu"
          onPress={nothing}
        />
        <Checkbox value label="Benachrichtigungen" color={COLOR_BLUE_DEFAULT} onPress={nothing} />
        <Checkbox value round label="Eine Antwort" onPress={nothing} />
        <Checkbox round borderWidth={1} label="Andere Antwort" onPress={nothing} />
        <Checkbox disabled label="Nicht verfügbar" onPress={nothing} />
      </View>
    </Section>
  );
}

export function Progress() {
  return (
    <Section title="Fortschritt">
      <View style={styles.grey}>
        <ProgressBar value={0.35} showLoadingText />
        <ProgressBar value={Number.NaN} color={COLOR_GREEN_DEFAULT} />
        <ProgressBar value={1} color={COLOR_GREEN_DEFAULT} width={150} />
      </View>
    </Section>
  );
}

export function Icons() {
  return (
    <Section title="Symbole">
      <View style={styles.icons}>
        {[...Object.keys(iconFont.glyphs), 'gibt-es-nicht'].map((name) => (
          <View key={name} style={styles.icon}>
            <KvIcon name={name} size={24} />
            <KvText style={styles.iconName}>{name}</KvText>
          </View>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  white: { color: COLOR_WHITE_DEFAULT },
  card: { padding: SPACING_M, borderRadius: 8, backgroundColor: COLOR_WHITE_DEFAULT },
  grey: { gap: SPACING_M, padding: SPACING_M, backgroundColor: COLOR_GREY_BG },
  icons: { flexDirection: 'row', flexWrap: 'wrap', rowGap: SPACING_M },
  icon: { width: '33.3%', alignItems: 'center', gap: 4 },
  iconName: { fontSize: 10 },
});
