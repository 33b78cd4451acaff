/*
 * Joins a survey to its questions from the store and draws a header with the status above a pager
 * with one page per question. The header opens a menu whose entries dispatch a change of status.
 * The pager hands each page its index and the turnTo callback, which go on to SurveyItem.
 */
import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { SurveyStatus } from '../../tables/questions';
import type { Survey } from '../../tables/trunes';
import { COLOR_GREEN_DEFAULT, COLOR_GREY_NIGHT } from '../../theme/theme';
import { openRoute } from '../../ui/routes/openRoute';
import { content } from '../../ui/styles/eventCard';
import { BlockHeader } from '../blocks/BlockHeader';
import { QuestionPager } from './QuestionPager';
import { updateSurveyStatus } from './requests';
import { SurveyItem } from './SurveyItem';

/**
 * isOwner decides about changing the status, while isAdmin is passed down and affects which
 * results are visible.
 */
type Props = { survey: Survey; isOwner: boolean; isAdmin: boolean; color: string };

/** The survey of a post. */
export function SurveyCard({ survey, isOwner, isAdmin, color }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // An id whose question is not in the table is left out, so the page count covers loaded
  // questions. The selector builds a new array at each run, and without shallowEqual every change
  // in the store would render the card again.
  const questions = useAppSelector(
    (state) => (survey.questionIds ?? []).flatMap((id) => state.questions.data.byId[id] ?? []),
    shallowEqual,
  );
  const isOpen = survey.status === 'OPEN';
  // Any status other than OPEN reads as closed.
  const statusText = (status: SurveyStatus) =>
    t(status === 'OPEN' ? 'survey-status-open' : 'survey-status-close');
  const openMenu = () =>
    openRoute(navigation, 'ActionMenuModal', {
      buttonsData: (['OPEN', 'CLOSE'] as const).map((status) => ({
        name: statusText(status),
        onPress: () => dispatch(updateSurveyStatus(survey.id, status)),
      })),
    });
  // The key on the pager makes it start afresh, at the first page, when the card is reused for
  // another survey.
  return (
    <View style={content.card}>
      <BlockHeader
        icon="survey"
        type={t('survey')}
        subtype={t(survey.settings?.anonymous ? 'survey-anonymous' : 'survey-hands-up')}
        sphereColor={color}
        currentStatus={statusText(survey.status)}
        statusColor={isOpen ? COLOR_GREEN_DEFAULT : COLOR_GREY_NIGHT}
        canUpdateStatus={isOwner && isOpen}
        onPress={openMenu}
      />
      <QuestionPager
        key={survey.id}
        questions={questions}
        renderPage={(question, index, turnTo) => (
          <SurveyItem
            survey={survey}
            question={question}
            isAdmin={isAdmin}
            color={color}
            index={index}
            totalQuestions={questions.length}
            turnTo={turnTo}
          />
        )}
      />
    </View>
  );
}
