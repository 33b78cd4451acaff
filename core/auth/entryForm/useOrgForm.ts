import { useValidatedForm } from '../forms/useValidatedForm';
import type { OrgFormAnswers } from './customForm';

/** The answers of the open entry form. */
export const useOrgForm = useValidatedForm<OrgFormAnswers>;
