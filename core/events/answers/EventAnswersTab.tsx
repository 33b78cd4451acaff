import { useMemo } from 'react';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { useMount } from '../../ui/hooks/useMount';
import { KvText } from '../../ui/KvText';
import { RoundedTabs } from '../../ui/layout/RoundedTabs';
import { textStyles } from '../../ui/styles/textStyles';
import { AnswerViewers } from './AnswerViewers';
import { type AnswerCounts, getGivenAnswers } from './answerCounts';
import { resetAnswers } from './requests';

/** A tab of people for each kind of answer that was given. */
export function EventAnswersTab({ id, counts }: { id: number; counts: AnswerCounts }) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  // Each is a component: a new one would start its list anew.
  const scenes = useMemo(
    () => ({
      accept: () => <AnswerViewers id={id} type="ACCEPT" />,
      decline: () => <AnswerViewers id={id} type="DECLINE" />,
    }),
    [id],
  );
  useMount(() => {
    // A page may have come after the last list was closed.
    dispatch(resetAnswers(id));
    return () => {
      dispatch(resetAnswers(id));
    };
  });
  const routes = getGivenAnswers(counts).map(({ key, count }) => ({
    key,
    title: `${t(`event-${key}`, { count })} (${count})`,
  }));
  return (
    <RoundedTabs
      key={routes.map(({ key }) => key).join()}
      routes={routes}
      map={scenes}
      renderLabel={({ title }) => <KvText style={textStyles.bold}>{title}</KvText>}
      centerTabBar
    />
  );
}
