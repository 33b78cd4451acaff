/*
 * Runs the step table and the organization rules over concrete cases. A row of the first table
 * holds a step, the data gathered so far and a refusal, then the screen and the field in error
 * that must come out of them.
 */
import {
  canCreatePublicSphere,
  descriptionError,
  nameError,
  needsManagerValidation,
} from './rules';
import { getNextScreen, type Step } from './scenarios';
import type { NetworkCreationData } from './types';

/**
 * These two differ only in the flag that picks the screen after SpherePrivacyChoice when nothing
 * was refused.
 */
const inOrg = { hasOrg: true, isManagerValidationNeeded: false };
const awaiting = { hasOrg: true, isManagerValidationNeeded: true };

// An unknown refusal such as 'unheard-of' leads home, while an empty one counts as none and goes
// on. In SpheresCreation 'sphere-exists' has no scenario of its own, so the catch-all decides the
// screen, yet its field is still reported.
test.each<[Step, NetworkCreationData, string | undefined, string, string?]>([
  ['SphereTypeChoice', { hasOrg: true, hasNetwork: false }, undefined, 'NewOrg', undefined],
  ['SpherePrivacyChoice', awaiting, undefined, 'ManagerPendingValidation', undefined],
  ['SpherePrivacyChoice', awaiting, 'sphere-exists', 'NewSphereOrg', 'sphereName'],
  ['SpherePrivacyChoice', { hasOrg: false }, 'sphere-exists', 'NewIsolatedSphere', 'sphereName'],
  ['SpherePrivacyChoice', inOrg, 'sphere-max-limit', 'OrgChoice', 'orgId'],
  ['SpherePrivacyChoice', inOrg, 'unheard-of', 'HomeBottomTab', undefined],
  ['SpherePrivacyChoice', inOrg, '', 'SphereBottomTab', undefined],
  ['ManagerPendingValidation', awaiting, 'error-no-permission', 'HomeBottomTab', undefined],
  ['ManagerPendingValidation', awaiting, 'sphere-max-limit', 'OrgChoice', 'orgId'],
  ['SpheresCreation', {}, 'duplicate-name', 'SpheresCreation', 'name'],
  ['SpheresCreation', {}, 'sphere-max-limit', 'SpheresCreation', 'orgId'],
  ['SpheresCreation', {}, 'error-no-permission', 'HomeBottomTab', undefined],
  ['SpheresCreation', {}, 'sphere-exists', 'SphereBottomTab', 'sphereName'],
])('after %s with %j, refused with %j: %s', (step, data, refusal, nextScreen, fieldInError) => {
  // toEqual takes an undefined property for an absent one, so rows without a field match the empty
  // `extra`.
  expect(getNextScreen(step, data, refusal)).toEqual({ nextScreen, extra: { fieldInError } });
});

test('an absent field is neither true nor false', () => {
  // The manager flag is undefined here, and the two scenarios that would end this step ask for
  // exactly true or exactly false.
  expect(() => getNextScreen('SpherePrivacyChoice', {})).toThrow('Missing scenarios');
});

// No organization at all allows a public sphere and needs no manager. An admin gets the same
// result even where options 85 and 88 say otherwise, as the last row shows.
test.each([
  [null, true, false],
  [{ options: { 85: 1, 88: 0 } }, true, false],
  [{ options: { 85: false, 88: true } }, false, true],
  [{ options: { 85: false, 88: true }, admin: true }, true, false],
])('in %j a sphere may be public: %s, and awaits a manager: %s', (org, mayBePublic, awaits) => {
  expect([canCreatePublicSphere(org), needsManagerValidation(org)]).toEqual([mayBePublic, awaits]);
});

test('names and descriptions may reach their limits, and a name of blanks is none', () => {
  const names = [' ', 'a'.repeat(50), 'a'.repeat(51)];
  expect(names.map(nameError)).toEqual(['mandatory-field', undefined, 'error-name-too-long']);
  expect(descriptionError('a'.repeat(256))).toBeUndefined();
  expect(descriptionError('a'.repeat(257))).toBe('error-description-too-long');
});
