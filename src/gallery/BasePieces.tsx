import { useNavigation } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../core/config/ConfigProvider';
import { CustomComponentsProvider } from '../../core/config/CustomComponentsProvider';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREEN_DEFAULT,
  COLOR_GREY_BG,
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../core/theme/theme';
import { type AccordionOptions, AnimatedAccordion } from '../../core/ui/AnimatedAccordion';
import { AuthLoading } from '../../core/ui/AuthLoading';
import { Avatar } from '../../core/ui/Avatar';
import { BaseHeader } from '../../core/ui/BaseHeader';
import { BaseText } from '../../core/ui/BaseText';
import {
  BottomSheets,
  LINE_HEIGHT,
  SCREEN_HEIGHT_PADDING_BOTTOM,
} from '../../core/ui/BottomSheets';
import { Button } from '../../core/ui/Button';
import { ChatHeader } from '../../core/ui/ChatHeader';
import { Checkbox } from '../../core/ui/Checkbox';
import { ClassicHeader } from '../../core/ui/ClassicHeader';
import { DoubleButton, EVENT_ACCEPT, EVENT_DECLINE } from '../../core/ui/DoubleButton';
import { FormTextInput } from '../../core/ui/FormTextInput';
import { HeaderDoubleIconRight } from '../../core/ui/HeaderDoubleIconRight';
import { HeaderLeft } from '../../core/ui/HeaderLeft';
import { HeaderRight } from '../../core/ui/HeaderRight';
import { HomeHeader } from '../../core/ui/HomeHeader';
import { iconFont } from '../../core/ui/iconFont';
import { KvButton } from '../../core/ui/KvButton';
import { KvIcon } from '../../core/ui/KvIcon';
import { KvText } from '../../core/ui/KvText';
import { KvTextError } from '../../core/ui/KvTextError';
import { PersonCard } from '../../core/ui/PersonCard';
import { ProgressBar } from '../../core/ui/ProgressBar';
import { RoundedTabs } from '../../core/ui/RoundedTabs';
import { Separator } from '../../core/ui/Separator';
import { Size, Spacer } from '../../core/ui/Spacer';
import { container } from '../../core/ui/styles/containers';
import { textStyles } from '../../core/ui/styles/textStyles';
import { TouchableItem } from '../../core/ui/TouchableItem';
import { TreeBar } from '../../core/ui/TreeBar';
import { HomeHeaderTitle } from '../HomeHeaderTitle';
import { Logo } from '../Logo';
import { Section } from './Section';

const nothing = () => undefined;

const LONG_TEXT =
  'In dieser Sphäre tauschen wir uns über die Weiterbildung aus: Termine, Unterlagen und offene Fragen. Wer neu ist, stellt sich bitte kurz vor. Fahrgemeinschaften zu den Treffen werden ebenfalls hier vereinbart.';

function picture(color: string, letter: string) {
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><rect width="90" height="90" fill="${color}"/><text x="45" y="60" font-size="44" font-family="sans-serif" text-anchor="middle" fill="white">${letter}</text></svg>`,
  )}`;
}

const ANNA = picture('#267ff1', 'A');
const BEN = picture('#5bb75b', 'B');
const CARL = picture('#f2840b', 'C');

export function BasePieces() {
  return (
    <>
      <Headers />
      <Texts />
      <Buttons />
      <Fields />
      <Sheets />
      <Accordions />
      <Tabs />
      <People />
      <Loading />
      <Icons />
    </>
  );
}

function Headers() {
  const { config } = useConfigContext();
  const back = () => <HeaderLeft icon="chevron-left" action={nothing} />;
  const close = () => <HeaderLeft icon="close" iconSize={15} action={nothing} />;
  const edit = () => <HeaderRight icon="edit" onPress={nothing} />;
  const save = () => <HeaderRight label="Speichern" onPress={nothing} />;
  const saveDisabled = () => <HeaderRight label="Speichern" disabled />;
  const two = () => (
    <HeaderDoubleIconRight
      firstIcon={{ icon: 'search', onPress: nothing }}
      secondIcon={{ icon: 'dot-horizontal', disabled: true }}
    />
  );
  return (
    <Section title="Kopfzeilen" isFullWidth>
      <HomeHeader options={{ headerTitle: HomeHeaderTitle, headerRight: two }} />
      <Spacer size={Size.XXXL} />
      <BaseHeader
        options={{
          title: 'Weiterbildung im Gesundheitswesen',
          headerLeft: back,
          headerRight: edit,
        }}
        color={COLOR_BLUE_DEFAULT}
        isLoading
      />
      <BaseHeader
        options={{ title: 'Mein Profil', headerLeft: close, headerRight: save }}
        color={config.color.primary}
      />
      <BaseHeader
        options={{ title: 'Mein Profil', headerLeft: close, headerRight: saveDisabled }}
        hideSeparator
      />
      <BaseHeader
        options={{
          title: 'Nachrichten der Sphäre',
          titleAction: nothing,
          headerLeft: back,
          headerRight: edit,
        }}
        hasBadge
        count={100}
        color={COLOR_GREEN_DEFAULT}
        compact
      />
      <ChatHeader options={{ title: 'Diskussionen' }} />
      <Spacer size={Size.XXXL} />
      <ClassicHeader options={{ title: 'Föderation' }} />
    </Section>
  );
}

function Texts() {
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
      <Separator />
      <View style={rows.row_justify_center}>
        <KvText>links</KvText>
        <Separator orientation="vertical" size={1} />
        <KvText>rechts</KvText>
        <Spacer size={Size.XXXL} />
        <KvText>nach 30 Punkten</KvText>
      </View>
    </Section>
  );
}

function Buttons() {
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

function Fields() {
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

function Sheets() {
  const navigation = useNavigation<{ navigate: (name: string) => void }>();
  return (
    <Section title="Blätter">
      {Object.keys(baseDialogs).map((name) => (
        <Button key={name} onPress={() => navigation.navigate(name)}>
          {name}
        </Button>
      ))}
    </Section>
  );
}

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
  const [isLong, setIsLong] = useState(false);
  return (
    <BottomSheets offset={40} withCross onClose={navigation.goBack}>
      <View style={styles.sheet}>
        <KvText style={textStyles.h1}>Schwebend</KvText>
        <Checkbox label="Mehr Inhalt" value={isLong} onPress={setIsLong} />
        {isLong && <KvText>{LONG_TEXT}</KvText>}
      </View>
    </BottomSheets>
  );
}

function ListSheet() {
  const navigation = useNavigation();
  const people = Array.from({ length: 30 }, (_, index) => `person${index + 1}`);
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

function CoreLoading() {
  return (
    <CustomComponentsProvider>
      <AuthLoading />
    </CustomComponentsProvider>
  );
}

/** Opened as routes of their own, as the app does it. */
export const baseDialogs: Record<string, ComponentType> = {
  Aktionsmenü: ActionSheet,
  'Schwebendes Blatt': FloatingSheet,
  'Blatt mit Liste': ListSheet,
  Ladebildschirm: AuthLoading,
  'Ladebildschirm des Kerns': CoreLoading,
};

function Accordions() {
  const classic: AccordionOptions = { mode: 'classic', startRange: 0 };
  const collapse: AccordionOptions = { mode: 'collapse', startRange: 60, verticalAnimation: 'top' };
  const quarterTurn: [string, string] = ['0rad', `${Math.PI / 2}rad`];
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
          custom: {
            header: <KvText style={textStyles.h3}>Öffnet sich von selbst</KvText>,
            iconSize: 15,
            iconColor: COLOR_GREY_NIGHT,
          },
        }}
      >
        <KvText>{LONG_TEXT}</KvText>
      </AnimatedAccordion>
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

function Tabs() {
  const routes = [
    { key: 'accepted', title: 'Zugesagt (12)' },
    { key: 'declined', title: 'Abgesagt' },
  ];
  const map = {
    accepted: () => <PersonCard login="anna" fullName="Anna Schröder" avatar={ANNA} />,
    declined: () => <PersonCard login="ben" fullName="Ben Yilmaz" avatar={BEN} />,
  };
  return (
    <Section title="Reiter" isFullWidth>
      <RoundedTabs routes={routes} map={map} />
      <RoundedTabs
        routes={routes}
        map={map}
        centerTabBar
        renderLabel={({ key }) => (
          <KvIcon name={key === 'accepted' ? 'like-full' : 'dislike-full'} size={18} />
        )}
      />
    </Section>
  );
}

function People() {
  const border = { borderWidth: 2, borderColor: COLOR_BLUE_DEFAULT };
  return (
    <Section title="Personen">
      <View style={styles.row}>
        <Avatar width={50} />
        <Avatar width={50} avatar={ANNA} border={border} />
        <Avatar width={50} avatar={[ANNA, BEN]} />
        <Avatar width={50} avatar={[ANNA, BEN, CARL, ANNA]} />
        <Avatar width={50} avatar={[ANNA, '', CARL]} border={border} />
      </View>
      <View>
        <PersonCard
          login="anna.schroeder"
          fullName="Anna Schröder-Hohenstein von der Weiterbildung"
          avatar={ANNA}
          isOrgAdmin
          isSphereAdmin
          roles={[
            { label: 'Geschäftsführung', color: '#267ff1' },
            { label: 'Datenschutzbeauftragte', color: '#fce626', is_light: true },
            { label: 'Dritte', color: '#000000' },
          ]}
          onPress={nothing}
        />
        <PersonCard
          login="ben"
          fullName="Ben Yilmaz"
          avatar={BEN}
          isSphereAdmin
          onPress={nothing}
        />
        <PersonCard login="ohne.namen" />
      </View>
      <Logo />
    </Section>
  );
}

function Loading() {
  return (
    <View style={styles.grey}>
      <ProgressBar value={0.35} showLoadingText />
      <ProgressBar value={Number.NaN} color={COLOR_GREEN_DEFAULT} />
      <ProgressBar value={1} color={COLOR_GREEN_DEFAULT} width={150} />
    </View>
  );
}

function Icons() {
  return (
    <Section title="Symbole">
      <View style={styles.icons}>
        {Object.keys(iconFont.glyphs).map((name) => (
          <KvIcon key={name} name={name} size={24} />
        ))}
        <KvIcon name="gibt-es-nicht" size={24} />
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  white: { color: COLOR_WHITE_DEFAULT },
  padded: { paddingVertical: SPACING_S },
  lines: { lineHeight: 20 },
  sheet: { padding: SPACING_L },
  list: { height: '80%' },
  scroll: { flex: 1, marginTop: SPACING_M },
  person: { marginHorizontal: SPACING_M },
  grey: { gap: SPACING_M, padding: SPACING_M, backgroundColor: COLOR_GREY_BG },
  icons: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING_M },
});
