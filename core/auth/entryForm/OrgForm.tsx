/*
 * Asks the questions of an organization's entry form and sends the answers. Each question gets its
 * own schema and is drawn by the element for its type, bound to the form under its id. The answer
 * to the link question is watched, because it decides which other questions are shown and which of
 * their answers are cleared. On submission the answers are put into the platform's shape and
 * dispatched, with one callback for afterwards and one that shows a failure.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Controller, useWatch } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getThemeColorOrgSelector } from '../../orgs/selectors';
import { purgatoryActions } from '../../session/purgatory';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { miscActions } from '../../tables/appli';
import type { OrgFormEntity } from '../../tables/forms';
import { SPACING_M } from '../../theme/theme';
import { showFailure } from '../../ui/dialogs/showFailure';
import { useFormEdit } from '../../ui/forms/FormEditProvider';
import { useFormRegistration } from '../../ui/forms/useFormRegistration';
import { useMount } from '../../ui/hooks/useMount';
import { buildAnswers, defineCustomQuestionSchema } from './answers';
import { isAsked, type PurgatoryFormSettings, questionsToClear, readLink } from './customForm';
import { getFormElement } from './getFormElement';
import { answerOrgForm, fetchRepliesOrgForm } from './requests';
import { useOrgForm } from './useOrgForm';

type Props = {
  orgId: number;
  /** As it is asked, with the settings applied. */
  form: Pick<OrgFormEntity, 'id' | 'questions'>;
  customFormSettings: PurgatoryFormSettings;
};

/** The questions of the entry form. They are sent through the form-edit context. */
export function OrgForm({ orgId, form, customFormSettings: settings }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { setIsFormDirty } = useFormEdit();
  const color = useAppSelector((state) => getThemeColorOrgSelector(state, { orgId }));

  // Leaves the page before the two requests are dispatched, so the user does not wait for the
  // replies or for the purgatory check.
  const afterAnswer = () => {
    navigation.goBack();
    dispatch(fetchRepliesOrgForm(orgId, form.id, { only_my_replies: true }));
    dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());
  };
  // The keys are the question ids, which the controllers below use as field names too. That is how
  // an error found under a key reaches its question through errors[name].
  const schema = Object.fromEntries(
    form.questions.map((question) => [question.id, defineCustomQuestionSchema(question, settings)]),
  );
  const orgForm = useOrgForm(schema, {}, (answers) => {
    const body = { answers: buildAnswers(answers, settings) };
    return dispatch(
      answerOrgForm(orgId, form.id, body, afterAnswer, (failure) => showFailure(failure, t)),
    );
  });
  const { control, errors, resetField } = orgForm;
  useFormRegistration(orgForm);
  // Watching renders the form anew when the link answer changes, so the choice of questions below
  // stays in step with it.
  const linkAnswer = useWatch({ control, name: String(settings.lienMinistereQuestionId) });
  const link = readLink(linkAnswer, settings);
  const { value, isRefused } = link;

  useMount(() => {
    dispatch(miscActions.clearError());
    // The dirty mark is kept by the form-edit context and not by this component, so it is taken
    // back here.
    return () => setIsFormDirty(false);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the answers go whenever the link changes
  useEffect(() => {
    // buildAnswers does not look at which questions are shown, so an answer left in a hidden one
    // would still be sent. Going from a spouse's link to a member's resets the two name questions,
    // and going to a refused link resets the community as well. The effect depends on the link's
    // value and refusal, because readLink returns a new object on each render and would trigger it
    // every time.
    for (const id of questionsToClear(readLink(linkAnswer, settings), settings)) {
      resetField(String(id));
    }
  }, [value, isRefused]);

  return (
    <View style={styles.questions}>
      {form.questions.map((question) => {
        const Element = getFormElement(question.type);
        // Skips a question whose type has no element, and one that the link rules out. Until a
        // link is chosen, for example, the community is not asked.
        if (!Element || !isAsked(question.id, link, settings)) return null;
        const name = String(question.id);
        return (
          <Controller
            key={name}
            control={control}
            name={name}
            render={({ field }) => (
              <Element
                id={question.id}
                label={question.text}
                description={question.description}
                required={question.mandatory}
                hasOther={question.add_other}
                choices={question.choices}
                isOneChoice={!question.several_answers}
                layout={question.layout}
                color={color ?? undefined}
                error={errors[name]}
                value={field.value}
                onChange={field.onChange}
                onBlur={field.onBlur}
              />
            )}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ questions: { marginVertical: SPACING_M } });
