import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
  SPACING_S,
  SPACING_XL,
} from '../../theme/theme';
import { DoubleButton } from '../../ui/buttons/DoubleButton';
import { Touchable } from '../../ui/buttons/Touchable';
import { DialogCard, DialogText, DialogTitle } from '../../ui/dialogs/DialogCard';
import { Modal } from '../../ui/dialogs/Modal';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { KvText } from '../../ui/KvText';
import { useTypedText } from '../../ui/routes/typedText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { ReportReason, reportProfile, reportTrune } from './requests';
import { type ReportModalRouteParams, ReportTargetType } from './targets';

export function ReportModal({ route }: ScreenProps<ReportModalRouteParams>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const [reason, setReason] = useState<number>(ReportReason.spam);
  const [message, setMessage] = useState('');
  useTypedText(message !== '');
  const { id, reportTarget } = route.params;
  const isPerson = reportTarget === ReportTargetType.PROFILE;

  const leave = () => close();
  const send = () =>
    close(() =>
      dispatch(
        isPerson
          ? reportProfile(t, String(id), message)
          : reportTrune(t, Number(id), reason, message),
      ),
    );

  return (
    <Modal onClose={leave}>
      <DialogCard
        onClose={leave}
        footer={
          <DoubleButton
            textDecline={t('close')}
            textAccept={t('report')}
            decline={leave}
            accept={send}
          />
        }
      >
        <View style={styles.content}>
          <DialogTitle style={styles.title}>
            {t(isPerson ? 'report-user' : 'report-message')}
          </DialogTitle>
          <DialogText>{t('report-description')}</DialogText>
          {!isPerson && (
            <View role="radiogroup">
              {Object.entries(ReportReason).map(([name, code]) => (
                <Reason
                  key={code}
                  label={t(`reportModal-${name}`)}
                  isChosen={code === reason}
                  onPress={() => setReason(code)}
                />
              ))}
            </View>
          )}
          <FormTextInput
            valid
            value={message}
            onChangeText={setMessage}
            placeholder={t('reportModal-add-optional-comment')}
            placeholderTextColor={COLOR_BLACK_LIGHT}
          />
        </View>
      </DialogCard>
    </Modal>
  );
}

type ReasonProps = { label: string; isChosen: boolean; onPress: () => void };

function Reason({ label, isChosen, onPress }: ReasonProps) {
  const { primary } = useConfigContext().config.color;
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={styles.reason}
    >
      <View style={[styles.ring, { borderColor: isChosen ? primary : COLOR_GREY_NIGHT }]}>
        {isChosen && <View style={[styles.dot, { backgroundColor: primary }]} />}
      </View>
      <KvText style={styles.label}>{label}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  content: { gap: SPACING_S },
  title: { fontSize: 22, marginHorizontal: SPACING_XL - SPACING_S },
  reason: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, minHeight: 44 },
  ring: { width: 22, height: 22, padding: 3, borderWidth: 2, borderRadius: 11 },
  dot: { flex: 1, borderRadius: 6 },
  label: { flex: 1, fontFamily: FONT_REGULAR },
});
