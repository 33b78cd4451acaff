/*
 * Shows tabs, avatars and person cards with the sample people. Tabs draws the same routes twice,
 * once with text labels and once with icons, and People goes through amounts of data from a bare
 * login to a card with several roles. The pictures are generated data URIs, so nothing is fetched
 * for them.
 */
import { StyleSheet, View } from 'react-native';
import { COLOR_BLUE_DEFAULT, SPACING_M } from '../../core/theme/theme';
import { KvIcon } from '../../core/ui/KvIcon';
import { RoundedTabs } from '../../core/ui/layout/RoundedTabs';
import { NewsBadge } from '../../core/ui/NewsBadge';
import { Avatar } from '../../core/ui/people/Avatar';
import { PersonCard } from '../../core/ui/people/PersonCard';
import { Logo } from '../Logo';
import { Section } from './Section';
import { ANNA, BEN, CARL, nothing } from './samples';

export function Tabs() {
  // Each key must also exist in map below, which supplies the content for that tab.
  const routes = [
    { key: 'accepted', title: 'Zugesagt (12)' },
    { key: 'declined', title: 'Abgesagt' },
  ];
  // One set of render functions serves both tab bars. The cards bring their own side margin
  // because the surrounding section is full width and adds none.
  const map = {
    accepted: () => (
      <PersonCard login="anna" fullName="Anna Schröder" avatar={ANNA} style={styles.inset} />
    ),
    declined: () => (
      <PersonCard login="ben" fullName="Ben Yilmaz" avatar={BEN} style={styles.inset} />
    ),
  };
  // The label renderer knows two cases: 'accepted' gets the like icon and every other key the
  // dislike icon. A third route would need a case of its own.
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

export function People() {
  // Shared by an avatar with a single picture and one with a list, so the border can be compared
  // on both.
  const border = { borderWidth: 2, borderColor: COLOR_BLUE_DEFAULT };
  // The avatar prop is left out, a single picture or a list of up to four entries. The first card
  // combines a long name, both admin flags and three roles, which puts its layout under the most
  // strain; the last one has a login only.
  return (
    <Section title="Personen">
      <View style={styles.row}>
        <View>
          <Avatar width={50} />
          <NewsBadge style={styles.news}>{8}</NewsBadge>
        </View>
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

/**
 * The negative offsets shift the news badge 5 units up and to the right, so that it overlaps the
 * corner of the avatar.
 */
const styles = StyleSheet.create({
  inset: { marginHorizontal: SPACING_M },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  news: { top: -5, right: -5 },
});
