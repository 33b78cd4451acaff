/*
 * Shows an introduction and, below it, either the request form or a confirmation. The form reports
 * success through onSent, which flips isSent; the form is then replaced by the picture and the
 * success line. That same line goes to useSpokenLine, whose props are spread on the confirmation's
 * container.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import sentConfirmation from '../assets/sent-confirmation.png';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_LIGHT, FONT_REGULAR, SPACING_L, SPACING_S } from '../theme/theme';
import { useFormEdit } from '../ui/forms/FormEditProvider';
import { FormPage } from '../ui/forms/FormPage';
import { useSpokenLine } from '../ui/hooks/useSpokenLine';
import { KvText } from '../ui/KvText';
import { Size, Spacer } from '../ui/layout/Spacer';
import type { ScreenProps } from '../ui/routes/useClosing';
import { RequestToJoinForm } from './components/RequestToJoinForm';
import { SaveButton } from './components/SaveButton';
import { SessionError } from './components/SessionError';
import type { RequestToJoinRouteParams } from './openOffline';

/** Asks an organization, the gate's without another, for an invitation. */
export function RequestToJoin({ route }: ScreenProps<RequestToJoinRouteParams | undefined>) {
  const { t } = useTranslationContext();
  const { isFormDirty } = useFormEdit();
  const app = useConfigContext().config.env.APP_NAME;
  // Goes from false to true and is not set back here, so another request needs the screen to be
  // mounted anew.
  const [isSent, setIsSent] = useState(false);
  const success = t('request-to-join-success');
  // The hook gets undefined until the request is sent, so there is nothing to announce while the
  // form shows. It is called on every render, whichever branch is drawn, as hooks must be.
  const spoken = useSpokenLine(isSent ? success : undefined);
  // The success branch removes the form and its button together, so the same request can't be sent
  // again from the confirmation. Route params may be undefined, which spreads to nothing, and
  // onSent comes after the spread so that params can't replace it. The picture is hidden from
  // screen readers because the text beside it says the same.
  return (
    <FormPage keepsTaps style={styles.page}>
      <View style={styles.intro}>
        <KvText role="heading" style={styles.title}>
          {t('request-to-join-header', { app })}
        </KvText>
        <KvText style={styles.text}>{t('request-to-join-description')}</KvText>
      </View>
      {isSent ? (
        <View {...spoken} style={styles.sent}>
          <Image source={sentConfirmation} accessible={false} style={styles.picture} />
          <KvText style={styles.text}>{success}</KvText>
        </View>
      ) : (
        <View>
          <RequestToJoinForm {...route.params} onSent={() => setIsSent(true)} />
          <SessionError />
          <Spacer size={Size.XL} />
          <SaveButton disabled={!isFormDirty}>{t('request-to-join-send')}</SaveButton>
        </View>
      )}
    </FormPage>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACING_L, gap: SPACING_L },
  intro: {
    gap: SPACING_S,
    padding: SPACING_L,
    borderRadius: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  title: { fontSize: 20, textAlign: 'center' },
  text: { fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
  sent: { alignItems: 'center', gap: SPACING_L, paddingVertical: SPACING_L },
  picture: { width: 83, height: 64 },
});
