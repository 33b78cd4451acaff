import type { FederationOrg } from '../../tables/federations';
import {
  type OrgFormChoice,
  type OrgFormEntity,
  type OrgFormQuestion,
  QuestionFormType,
} from '../../tables/forms';
import type { SelectorItem } from '../../ui/forms/selector';

/** How the gate organization wants its entry form asked. */
export type PurgatoryFormSettings = {
  /** The question about the user's link to the organization, on which others depend. */
  lienMinistereQuestionId: number;
  lienMinistereValues: { label: string; accepted?: boolean }[];
  /** The link of a member's spouse, who gives the member's name. */
  lienMinistereConjointValue: string;
  nomConjointQuestionId: number;
  prenomConjointQuestionId: number;
  communauteQuestionId: number;
};

/** The answers so far, by question id. */
export type OrgFormAnswers = Record<string, string | SelectorItem[] | undefined>;

const SETTINGS_OPTION = 102;
/** Tells the select field to offer a way out for people whose community is missing. */
export const MISSING_COMMUNITY_LAYOUT = -1;
export const OTHER_CHOICE_ID = -1;

export function getFormSettings(options: Record<string, unknown>) {
  const option = options[SETTINGS_OPTION] as
    | { purgatoryFormSettings?: PurgatoryFormSettings }
    | undefined;
  return option?.purgatoryFormSettings;
}

/** The form as it is asked: with the settings' links, the communities and room for other answers. */
export function buildCustomForm<Form extends Pick<OrgFormEntity, 'questions'>>(
  form: Form,
  settings: PurgatoryFormSettings,
  subOrganizations: Pick<FederationOrg, 'uuid' | 'name'>[],
): Form {
  const links = settings.lienMinistereValues
    .map(({ label }, index) => ({ id: index + 1, text: label, order: index + 1 }))
    .filter(({ text }) => text !== '');
  // The first entry is the gate organization itself.
  const communities = subOrganizations
    .map(({ uuid = '', name }, index) => ({ id: uuid, text: name, order: index + 1 }))
    .slice(1);
  const questions = form.questions.map((question) => {
    const { id } = question;
    const asked: OrgFormQuestion = {
      ...question,
      ...(id === settings.lienMinistereQuestionId && {
        type: QuestionFormType.SELECT,
        choices: links,
      }),
      ...(id === settings.communauteQuestionId && {
        layout: MISSING_COMMUNITY_LAYOUT,
        choices: communities,
      }),
    };
    const hasOther = asked.type === QuestionFormType.CHECKBOX && asked.add_other;
    return hasOther ? { ...asked, choices: [...asked.choices, OTHER_CHOICE] } : asked;
  });
  return { ...form, questions };
}

const OTHER_CHOICE: OrgFormChoice = { id: OTHER_CHOICE_ID, order: -1, text: 'Autre' };

export type Link = { value: string | undefined; isRefused: boolean; isSpouse: boolean };

/** What the user's link to the organization means for the rest of the form. */
export function readLink(answer: OrgFormAnswers[string], settings: PurgatoryFormSettings): Link {
  const value = Array.isArray(answer) ? answer[0]?.value : undefined;
  const isRefused = settings.lienMinistereValues.some(
    ({ label, accepted }) => label === value && accepted === false,
  );
  return {
    value: value === undefined ? undefined : String(value),
    isRefused,
    isSpouse: value === settings.lienMinistereConjointValue,
  };
}

export function isAsked(questionId: number, link: Link, settings: PurgatoryFormSettings): boolean {
  if (questionId === settings.communauteQuestionId) return Boolean(link.value) && !link.isRefused;
  return isAboutSpouse(questionId, settings) ? link.isSpouse : true;
}

const isAboutSpouse = (questionId: number, settings: PurgatoryFormSettings) =>
  [settings.nomConjointQuestionId, settings.prenomConjointQuestionId].includes(questionId);

/** The questions whose answers a new link makes void. */
export function questionsToClear({ isRefused }: Link, settings: PurgatoryFormSettings): number[] {
  const { nomConjointQuestionId, prenomConjointQuestionId, communauteQuestionId } = settings;
  const spouse = [nomConjointQuestionId, prenomConjointQuestionId];
  return isRefused ? [...spouse, communauteQuestionId] : spouse;
}
