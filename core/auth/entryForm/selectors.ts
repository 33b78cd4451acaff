import type { FormsState, OrgFormEntity } from '../../tables/forms';

type State = { forms: FormsState };
type FormProps = { formId?: number };

export const getForms = ({ forms }: State) => forms;
export const getFormsReplies = ({ forms }: State) => forms.replies;
export const getDataFormsReplies = ({ forms }: State) => forms.replies.data;
export const getFetchedFormsReplies = ({ forms }: State) => forms.replies.isFetched;

export function getFormByIdSelector({ forms }: State, { formId = 0 }: FormProps) {
  const { allIds, byId } = forms.data;
  return allIds.includes(formId) ? (byId[formId] ?? null) : null;
}

/** True for a form that may be filled in; one that was refused holds no questions. */
export function isOpenForm(form: Partial<OrgFormEntity> | null): form is OrgFormEntity {
  return form?.approval === true && form.questions !== undefined;
}

/** False for a form that is closed, or that the platform refuses to show. */
export const getApprovedFormSelector = (state: State, props: FormProps) =>
  getFormByIdSelector(state, props)?.approval ?? null;

export const getDataFormRepliesSelector = (state: State, { formId = 0 }: FormProps) =>
  getDataFormsReplies(state).find(({ form }) => form.id === formId);

/** What the managers have decided on the user's reply; null while they haven't. */
export const getApprovedFormRepliesSelector = (state: State, props: FormProps) =>
  getDataFormRepliesSelector(state, props)?.approval?.approved ?? null;
