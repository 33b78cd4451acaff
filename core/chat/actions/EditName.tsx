import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { press } from '../../store/press';
import { COLOR_WHITE_DEFAULT, SPACING_L, SPACING_XS } from '../../theme/theme';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { KvTextError } from '../../ui/forms/KvTextError';
import { useFormRegistration } from '../../ui/forms/useFormRegistration';
import { EditHeaderRight } from '../../ui/headers/EditHeaderRight';
import { Avatar } from '../../ui/people/Avatar';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { useDiscussionsContext } from '../DiscussionsProvider';
import type { DiscussionRouteParams } from '../openChat';
import { useDiscussionInfos } from '../selectors';

export function EditName({ route }: ScreenProps<DiscussionRouteParams>) {
  const { discussionId } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { close } = useClosing();
  const { setDiscussionName } = useDiscussionsContext();
  const { discussionName, avatars } = useDiscussionInfos(discussionId);
  const [name, setName] = useState(discussionName);
  const isValid = name.trim() !== '';
  const isSubmitDisabled = !isValid || name === discussionName;

  const triggerSubmit = () => {
    if (isSubmitDisabled) return;
    close(() => press(`name of ${discussionId}`, () => setDiscussionName(discussionId, name)));
  };
  useFormRegistration({ isSubmitDisabled, triggerSubmit });
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <EditHeaderRight /> });
  }, [navigation]);

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={styles.screen}
      contentContainerStyle={styles.content}
    >
      <Avatar avatar={avatars} width={80} style={styles.avatar} />
      <FormTextInput
        aria-label={t('discussions-edit-topic-title')}
        value={name}
        valid={isValid}
        onChangeText={setName}
        onSubmitEditing={triggerSubmit}
        returnKeyType="done"
      />
      {!isValid && <KvTextError error={t('mandatory-field')} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: COLOR_WHITE_DEFAULT },
  content: { padding: SPACING_L, gap: SPACING_XS },
  avatar: { alignSelf: 'center', marginBottom: SPACING_L },
});
