import { View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { controlLabel } from '../ui/buttons/controlLabel';
import { Touchable } from '../ui/buttons/Touchable';
import { KvIcon } from '../ui/KvIcon';
import { composerStyles } from './composerStyles';

/** Ends the box of a comment or a chat message. It is pale while there is nothing to send. */
export function SendButton({ canSend, onPress }: { canSend: boolean; onPress: () => void }) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  return (
    <Touchable
      aria-label={controlLabel(t, 'send')}
      onPress={onPress}
      style={composerStyles.submitButton}
    >
      <View style={{ opacity: canSend ? 1 : 0.4 }}>
        <KvIcon name="send" size={22} color={config.color.primary} />
      </View>
    </Touchable>
  );
}
