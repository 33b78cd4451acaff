/*
 * Shows the kit's headers outside a navigator by handing them the options a screen would otherwise
 * set. Small render functions supply the left and right controls and are shared between the
 * examples. The handlers do nothing, so pressing a control leaves the page as it is.
 */
import { useConfigContext } from '../../core/config/ConfigProvider';
import { COLOR_BLUE_DEFAULT, COLOR_GREEN_DEFAULT } from '../../core/theme/theme';
import { BaseHeader } from '../../core/ui/headers/BaseHeader';
import { ChatHeader } from '../../core/ui/headers/ChatHeader';
import { ClassicHeader } from '../../core/ui/headers/ClassicHeader';
import { HeaderDoubleIconRight } from '../../core/ui/headers/HeaderDoubleIconRight';
import { HeaderLeft } from '../../core/ui/headers/HeaderLeft';
import { HeaderRight } from '../../core/ui/headers/HeaderRight';
import { HomeHeader } from '../../core/ui/headers/HomeHeader';
import { Size, Spacer } from '../../core/ui/layout/Spacer';
import { HomeHeaderTitle } from '../HomeHeaderTitle';
import { Section } from './Section';
import { nothing } from './samples';

export function Headers() {
  // The primary colour comes from the configuration, so the first profile header follows the
  // current one, while its neighbours use fixed theme colours or none.
  const { config } = useConfigContext();
  // The options take functions and not elements, so the header itself decides when to draw the
  // control. Pass back, not the result of calling it.
  const back = () => <HeaderLeft icon="chevron-left" action={nothing} />;
  const close = () => <HeaderLeft icon="close" iconSize={15} action={nothing} />;
  const edit = () => <HeaderRight icon="edit" onPress={nothing} />;
  const save = () => <HeaderRight label="Speichern" onPress={nothing} />;
  const saveDisabled = () => <HeaderRight label="Speichern" disabled />;
  // The second icon is disabled and therefore has no onPress, just like the disabled save label.
  const two = () => (
    <HeaderDoubleIconRight
      firstIcon={{ icon: 'search', onPress: nothing }}
      secondIcon={{ icon: 'dot-horizontal', disabled: true }}
    />
  );
  // The two profile headers differ in their right control, enabled or disabled, and in colour and
  // separator. The header with the badge uses a three-digit count to show how a wide number fits.
  // Spacers set the home and chat headers apart from what follows.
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
