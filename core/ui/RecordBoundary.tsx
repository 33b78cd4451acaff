import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { recordError } from '../device/crashReports';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, SPACING_M } from '../theme/theme';
import { ErrorBoundary } from './ErrorBoundary';
import { KvText } from './KvText';

type Props = {
  /** What is drawn: a changed one is tried again. */
  record: unknown;
  children: ReactNode;
};

/** Around each row of a list, each widget and each field: a record that can't be drawn costs its own place only. */
export function RecordBoundary({ record, children }: Props) {
  return (
    <ErrorBoundary resetKey={record} recordError={report} ErrorComponent={<Unreadable />}>
      {children}
    </ErrorBoundary>
  );
}

const report = (failure: Error) => recordError('RECORD_ERROR', failure);

function Unreadable() {
  const { t } = useTranslationContext();
  return <KvText style={styles.line}>{t('record-unreadable')}</KvText>;
}

const styles = StyleSheet.create({
  line: { padding: SPACING_M, textAlign: 'center', color: COLOR_GREY_NIGHT },
});
