/*
 * Collects names and icons for the spheres that are created along with an organization. The rows
 * start from defaults built out of the record, then live in local state and are changed by index,
 * so their order must stay fixed with the global sphere first. The button turns them into
 * orgSpheres and hands these to goOn. A refusal about a name comes back through the route's
 * fieldInError and blocks the button until a name is edited.
 */
import { Fragment, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import type { ScreenProps } from '../../ui/routes/useClosing';
import {
  buildOrgSpheresFromSpheresCreation,
  getDefaultSpheresCreation,
  type SphereRow,
} from '../builders';
import { CreateButton } from '../components/CreateButton';
import { TextField } from '../components/TextField';
import { WizardPage } from '../components/WizardPage';
import { NetworkIconCustomisable } from '../icon/NetworkIconCustomisable';
import { useNetworkCreation } from '../NetworkCreationProvider';
import { nameError, optionalNameError } from '../rules';
import type { NetworkCreationStepRouteParams } from '../types';
import { useWizardStep } from '../useWizardStep';

/**
 * isRefused marks a name that was turned down after submission, apart from what errorOf finds
 * wrong by looking at the input.
 */
type Row = SphereRow & { isRefused?: boolean };

/** What stands above the first row, and above the second. */
const HEADINGS = ['global-sphere-change-default-name', 'create-spheres-with-name'];

/** Only the first row, the global sphere, needs a name. */
const errorOf = ({ input }: Row, index: number) =>
  index === 0 ? nameError(input) : optionalNameError(input);

/** The spheres of a new organization, which is created with them. */
export function SpheresCreation({ route }: ScreenProps<NetworkCreationStepRouteParams>) {
  const { t } = useTranslationContext();
  const { primary } = useConfigContext().config.color;
  const { creationData } = useNetworkCreation();
  const goOn = useWizardStep('SpheresCreation');
  // The function form runs for the first render alone, so a later change of the record or the
  // colour doesn't overwrite what the user has typed.
  const [rows, setRows] = useState<Row[]>(() =>
    getDefaultSpheresCreation(creationData, primary, t),
  );
  const [awaitsNewName, setAwaitsNewName] = useState(false);
  const fieldInError = route.params?.fieldInError;

  // Marks the rows after the global one, since the refusal doesn't say which name it was about.
  // Three rows get false, true, true.
  useEffect(() => {
    if (fieldInError !== 'name') return;
    setRows((before) => before.map((row, index) => ({ ...row, isRefused: index > 0 })));
    setAwaitsNewName(true);
  }, [fieldInError]);

  // Starts from the rows React passes in, so two changes made before a render both count. Rows at
  // other indexes are kept as they are.
  const change = (changed: number, changes: Partial<Row>) =>
    setRows((before) =>
      before.map((row, index) => (index === changed ? { ...row, ...changes } : row)),
    );

  return (
    <WizardPage title={t('spheres-creation')}>
      {rows.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never move
        <Fragment key={index}>
          {HEADINGS[index] && <KvText style={styles.heading}>{t(HEADINGS[index])}</KvText>}
          <View style={styles.row}>
            <NetworkIconCustomisable
              type="sphere"
              value={row.icon}
              onChange={(icon) => change(index, { icon })}
              style={styles.icon}
            />
            <View style={styles.name}>
              <TextField
                placeholder={row.suggestion}
                value={row.input}
                onChangeText={(input) => {
                  // Clears the mark of this row alone, while awaitsNewName is lifted for the whole
                  // form: one edit is enough to submit again, provided errorOf finds nothing in
                  // any row.
                  change(index, { input, isRefused: false });
                  setAwaitsNewName(false);
                }}
                error={errorOf(row, index)}
                isRefused={row.isRefused}
              />
            </View>
          </View>
        </Fragment>
      ))}
      <CreateButton
        label={t('create-your-network')}
        disabled={awaitsNewName || rows.some(errorOf)}
        onPress={() => goOn({ orgSpheres: buildOrgSpheresFromSpheresCreation(rows) })}
      />
    </WizardPage>
  );
}

const styles = StyleSheet.create({
  heading: { fontFamily: FONT_REGULAR, lineHeight: 20 },
  row: { flexDirection: 'row' },
  icon: { marginLeft: 0, marginRight: 13 },
  name: { flex: 1, paddingTop: SPACING_S },
});
