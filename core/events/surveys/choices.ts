import type { SurveyQuestion } from '../../tables/questions';

/** What a question's page hands to the list of its choices. */
export type ChoicesProps = {
  question: SurveyQuestion;
  ticked: number[];
  color: string;
  isOneChoice: boolean;
  showVotes: boolean;
  isClosed: boolean;
  disabled: boolean;
  onTick: (choiceId: number, isTicked: boolean) => void;
  /** Absent in an anonymous survey. */
  showRepliers?: (choiceId: number) => void;
};
