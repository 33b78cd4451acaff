import { View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getThemeColor } from '../../tables/sphereColor';
import type { SphereEntity } from '../../tables/spheres';
import { DialogCard } from '../../ui/dialogs/DialogCard';
import { Modal } from '../../ui/dialogs/Modal';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { SphereLogo } from '../SphereLogo';
import { LABELS } from '../sphereType';
import { JoinButton } from './JoinButton';
import { joinStyles, LOGO } from './joinStyles';
import { addMember } from './requests';

export type JoinPublicSphereModalRouteParams = {
  /** A sphere from a directory names its picture and its colour in another way. */
  sphere: SphereEntity & { logo?: string; color_theme?: { hexa?: string } };
  afterAccept?: () => void;
};

export function JoinPublicSphere({ route }: ScreenProps<JoinPublicSphereModalRouteParams>) {
  const { sphere, afterAccept } = route.params;
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { close } = useClosing();
  const { name } = sphere;
  const color = sphere.color_theme?.hexa ?? config.color.primary;
  const quoted = config.native.locale === 'fr' ? `«\u00a0${name}\u00a0»` : `"${name}"`;
  const sentence = [t('join-public-sphere'), name && quoted, t('join-public-sphere-click')];

  // Also after the dialog was closed: the user is a member from now on.
  const onJoined = () => {
    close();
    afterAccept?.();
  };

  return (
    <Modal onClose={() => close()}>
      <DialogCard
        onClose={() => close()}
        footer={
          <JoinButton
            label={t('join-sphere')}
            color={color}
            request={addMember(sphere.external_id)}
            onDone={onJoined}
          />
        }
      >
        <View style={joinStyles.content}>
          <SphereLogo
            dimension={LOGO}
            color={getThemeColor(sphere) || color}
            image={sphere.image || sphere.logo}
            type={LABELS.PUBLIC}
            containerStyle={joinStyles.logo}
          />
          <KvText role="heading" style={joinStyles.name}>
            {name}
          </KvText>
          <KvText style={joinStyles.text}>{sentence.filter(Boolean).join(' ')}</KvText>
        </View>
      </DialogCard>
    </Modal>
  );
}
