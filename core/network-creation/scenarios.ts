/*
 * Decides which screen follows a step of the wizard. The refusal message is reduced to a known
 * word and joined to the collected data as one set of facts, then the step's scenarios are tried
 * from top to bottom against them. The answer holds the next screen and, where the refusal
 * concerns a field, that field's name for the screen to mark.
 */
import type { NetworkCreationData } from './types';

/**
 * SCENARIOS is a Record over this type, so a step added here doesn't compile until it has its
 * scenarios.
 */
export type Step =
  | 'SphereTypeChoice'
  | 'NewIsolatedSphere'
  | 'SpherePrivacyChoice'
  | 'OrgChoice'
  | 'NewOrg'
  | 'NewSphereOrg'
  | 'SpheresCreation'
  | 'ManagerPendingValidation';

/**
 * The two tabs lie outside the wizard: they end it and have no scenarios of their own.
 */
type NetworkCreationScreen = Step | 'HomeBottomTab' | 'SphereBottomTab';

const KEPT_WORDS = [
  'sphere-exists',
  'sphere-max-limit',
  'duplicate-name',
  'error-no-permission',
] as const;

/**
 * 'default' stands for no refusal, 'network-creation' for one whose text isn't among the kept
 * words.
 */
type RefusalWord = (typeof KEPT_WORDS)[number] | 'default' | 'network-creation';

/** Reduces a refusal to one of the few words that the scenarios and the banners know. */
export function getNetworkCreationError(message?: string): RefusalWord {
  if (!message) return 'default';
  return KEPT_WORDS.find((word) => word === message) ?? 'network-creation';
}

type Facts = NetworkCreationData & { error?: RefusalWord };
/**
 * A field left out of the constraints matches anything, so an empty object is a catch-all and has
 * to come last in its list.
 */
type Scenario = [constraints: Facts, next: NetworkCreationScreen];

const HOPELESS: Scenario[] = [
  [{ error: 'error-no-permission' }, 'HomeBottomTab'],
  [{ error: 'network-creation' }, 'HomeBottomTab'],
];

/**
 * The isolated case must stay above the plain 'sphere-exists', which would match it too and lead
 * to NewSphereOrg.
 */
const SPHERE_REFUSED: Scenario[] = [
  [{ error: 'sphere-exists', hasOrg: false }, 'NewIsolatedSphere'],
  [{ error: 'sphere-exists' }, 'NewSphereOrg'],
  [{ error: 'sphere-max-limit' }, 'OrgChoice'],
  ...HOPELESS,
];

/** What follows each step: the first scenario whose constraints all hold. */
const SCENARIOS: Record<Step, Scenario[]> = {
  SphereTypeChoice: [
    [{ hasOrg: false }, 'NewIsolatedSphere'],
    [{ hasOrg: true, hasNetwork: true }, 'OrgChoice'],
    [{ hasOrg: true, hasNetwork: false }, 'NewOrg'],
  ],
  NewIsolatedSphere: [[{}, 'SpherePrivacyChoice']],
  SpherePrivacyChoice: [
    ...SPHERE_REFUSED,
    [{ isManagerValidationNeeded: true }, 'ManagerPendingValidation'],
    [{ isManagerValidationNeeded: false }, 'SphereBottomTab'],
  ],
  OrgChoice: [
    [{ newOrg: true }, 'NewOrg'],
    [{ newOrg: false }, 'NewSphereOrg'],
  ],
  NewSphereOrg: [[{}, 'SpherePrivacyChoice']],
  NewOrg: [[{}, 'SpheresCreation']],
  SpheresCreation: [
    [{ error: 'duplicate-name' }, 'SpheresCreation'],
    [{ error: 'sphere-max-limit' }, 'SpheresCreation'],
    ...HOPELESS,
    [{}, 'SphereBottomTab'],
  ],
  ManagerPendingValidation: [...SPHERE_REFUSED, [{}, 'SphereBottomTab']],
};

/**
 * Only own keys count, so a route called "toString" isn't taken for a step.
 */
export const isStep = ({ name }: { name: string }) => Object.hasOwn(SCENARIOS, name);

const FIELDS_IN_ERROR: Partial<Record<RefusalWord, string>> = {
  'sphere-exists': 'sphereName',
  'sphere-max-limit': 'orgId',
  'duplicate-name': 'name',
};

/** A refusal that the step's scenarios don't name is matched like none. */
export function getNextScreen(step: Step, data: NetworkCreationData, errorMessage?: string) {
  const error = getNetworkCreationError(errorMessage);
  const facts: Facts = { ...data, error };
  // In ManagerPendingValidation with hasOrg true and 'sphere-max-limit', both 'sphere-exists' rows
  // fail and the third gives OrgChoice.
  const scenario = SCENARIOS[step].find(([constraints]) =>
    Object.entries(constraints).every(([field, value]) => facts[field as keyof Facts] === value),
  );
  if (!scenario) throw new Error(`Missing scenarios for screen ${step}`);
  // Looked up by the refusal alone, whichever scenario was matched.
  const fieldInError = FIELDS_IN_ERROR[error];
  return { nextScreen: scenario[1], extra: fieldInError ? { fieldInError } : {} };
}
