/*
 * Shows a sphere's identity, administrators and main settings, and lets the user leave it. What is
 * stored is drawn at once, while a load refreshes the administrators and fetches the options if
 * there are none. Each block picks its own state from the store, so one can be complete while
 * another still waits.
 */
import { useCallback } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { AdminsList } from '../../orgs/AdminsList';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { useTestAccount } from '../../store/useTestAccount';
import {
  COLOR_GREY_BG,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import type { ScreenProps } from '../../ui/routes/useClosing';
import type { SphereRouteParams } from '../openSphere';
import { getOptions } from '../requests';
import { getAdminsSelector, getHasOrgSelector, getOptionsSelector } from '../selectors';
import { useSphereColor } from '../useSphereColor';
import { LeaveButton } from './LeaveButton';
import { adminsLoad, getAdmins } from './requests';
import { SettingList } from './SettingList';
import { SphereInfo } from './SphereInfo';

/**
 * The options default to an empty object, so having no keys is how this screen tells that they
 * haven't arrived.
 */
const isEmpty = (record: object) => Object.keys(record).length === 0;

export function SphereSettingsScreen({ route }: ScreenProps<SphereRouteParams>) {
  const { externalId } = route.params;
  const { t } = useTranslationContext();
  // The store itself is taken, not just dispatch, so that load can look at the options at the
  // moment it runs.
  const { dispatch, getState } = useAppStore();
  const { isTestAccount } = useTestAccount();
  const color = useSphereColor(externalId);
  const admins = useAppSelector((state) => getAdminsSelector(state, { externalId }));
  const options = useAppSelector((state) => getOptionsSelector(state, { externalId }));
  const hasOrg = useAppSelector((state) => getHasOrgSelector(state, { externalId }));
  // Both values concern the administrators' request alone; the options have no load state here.
  const { isDone, failure } = useLoad(adminsLoad(externalId));

  // Administrators are requested on each run, options only while the store has none. Reading them
  // through getState keeps them out of the dependencies: otherwise their arrival would give load a
  // new identity, and whatever depends on it would see a change.
  const load = useCallback(() => {
    dispatch(getAdmins(externalId));
    // They were asked for as the sphere opened, and may not have come.
    if (isEmpty(getOptionsSelector(getState(), { externalId })))
      dispatch(getOptions({ externalId }));
  }, [externalId, dispatch, getState]);
  // The same load serves as the retry of the empty state below, so a retry also asks for options
  // that are still lacking.
  useApiEffect(load, { onFirstRender: true, onActiveState: true });

  // Stored administrators win over any load state, so a refresh or a failed one doesn't remove
  // them. Without any, EmptyComponent stands in until the load is done, and a finished load with
  // an empty answer leaves only the sphere's details. The block for leaving is withheld from test
  // accounts.
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.blocks}>
      <View style={[styles.block, styles.about]}>
        <SphereInfo externalId={externalId} color={color} />
        {admins.length > 0 ? (
          <>
            <Separator color={COLOR_GREY_SEPARATOR} size={1} />
            <KvText role="heading" style={styles.heading}>
              {t('sphereModal-admins', { count: admins.length })}
            </KvText>
            <AdminsList admins={admins} displayFullName />
          </>
        ) : (
          !isDone && <EmptyComponent load={adminsLoad(externalId)} onRetry={load} />
        )}
      </View>
      {!isEmpty(options) ? (
        <View style={[styles.block, styles.settings]}>
          <SettingList options={options} hasOrg={hasOrg} />
        </View>
      ) : (
        !failure && <ActivityIndicator color={color} style={styles.block} />
      )}
      {!isTestAccount && (
        <View style={styles.block}>
          <LeaveButton externalId={externalId} />
        </View>
      )}
    </ScrollView>
  );
}

/**
 * The gap between the white blocks lets the screen's grey through, which is what separates them.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: COLOR_GREY_BG },
  blocks: { gap: SPACING_S, paddingBottom: SPACING_S },
  block: { padding: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  about: { gap: SPACING_S },
  settings: { paddingVertical: SPACING_XS },
  heading: { fontFamily: FONT_BOLD, fontSize: 14, textAlign: 'center' },
});
