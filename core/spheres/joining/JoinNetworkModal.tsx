import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { JoinTypeRequest } from '../../orgs/joinTypes';
import { COLOR_BLACK_LIGHT, FONT_ITALIC, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { DialogCard } from '../../ui/dialogs/DialogCard';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { Modal } from '../../ui/dialogs/Modal';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { KvText } from '../../ui/KvText';
import { usePictureSource } from '../../ui/links/usePictureSource';
import { useTypedText } from '../../ui/routes/typedText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { SphereLogo } from '../SphereLogo';
import type { SphereLabel } from '../sphereType';
import { JoinButton } from './JoinButton';
import { joinStyles, LOGO } from './joinStyles';
import { requestJoinOrg, requestJoinSphere } from './requests';

export type JoinNetworkRequestRouteParams = {
  type: keyof typeof JoinTypeRequest;
  item: {
    id: string | number;
    name: string;
    description?: string | null;
    logo?: string | null;
    color?: string | null;
    type?: SphereLabel;
  };
  afterSendRequest?: () => void;
  /** The message may not be empty. */
  required?: boolean;
};

/** Asks the administrators of a sphere or an organization to be let in. */
export function JoinNetworkModal({ route }: ScreenProps<JoinNetworkRequestRouteParams>) {
  const { type, item, afterSendRequest, required = false } = route.params;
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { close } = useClosing();
  const [message, setMessage] = useState('');
  useTypedText(message !== '');
  const orgLogo = usePictureSource(item.logo);
  const isSphere = type === JoinTypeRequest.SPHERE_REQUEST;
  const kind = isSphere ? 'sphere' : 'org';
  const color = item.color || config.color.primary;
  const text = (key: string) => t(`join-network-modal-${key}`, { orgName: item.name });

  const onSent = () => {
    close(afterSendRequest);
    DropDownHolder.showSuccessMessage(text(`confirm-request-send-${kind}`));
  };

  return (
    <Modal onClose={() => close()}>
      <DialogCard
        onClose={() => close()}
        footer={
          <JoinButton
            label={text(`ask-join-${kind}`)}
            color={color}
            disabled={required && message === ''}
            request={(isSphere ? requestJoinSphere : requestJoinOrg)(item.id, message)}
            onDone={onSent}
          />
        }
      >
        <View style={joinStyles.content}>
          {isSphere ? (
            <SphereLogo
              dimension={LOGO}
              color={color}
              image={item.logo}
              type={item.type}
              containerStyle={joinStyles.logo}
            />
          ) : (
            orgLogo && <Image source={orgLogo} accessible={false} style={joinStyles.logo} />
          )}
          <KvText role="heading" style={joinStyles.name}>
            {t('join-network-header', { name: item.name })}
          </KvText>
          {!!item.description && <KvText style={joinStyles.text}>{item.description}</KvText>}
          <KvText style={joinStyles.text}>{text(`not-${kind}-member`)}</KvText>
          <FormTextInput
            valid
            multiline
            value={message}
            onChangeText={setMessage}
            placeholder={text(`join-${kind}-placeholder`)}
            placeholderTextColor={COLOR_BLACK_LIGHT}
            style={styles.message}
          />
          <KvText style={styles.help}>{text('help-text')}</KvText>
        </View>
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  // Its placeholder is whole at a larger font size too.
  message: { height: 120, padding: SPACING_S, fontFamily: FONT_REGULAR, textAlignVertical: 'top' },
  help: { fontFamily: FONT_ITALIC, fontSize: 12, lineHeight: 16, color: COLOR_BLACK_LIGHT },
});
