import type { LoginResult } from './restApi';

export const MFATypes = { U2F: 'U2F', TOTP: 'TOTP', OTPTEL: 'OTPtel' } as const;

type Answer = Partial<LoginResult> | undefined | null;

export function listsFactor(answer: Answer, kind: string): boolean {
  return answer?.MFA_activated?.includes(kind) ?? false;
}

export function isTotpActivated(answer: Answer): boolean {
  return listsFactor(answer, MFATypes.TOTP) && Boolean(answer?.TOTP_verif);
}

export function isOtpTelActivated(answer: Answer): boolean {
  return listsFactor(answer, MFATypes.OTPTEL) && Boolean(answer?.OTPtel_verif);
}

export function isU2fActivated(answer: Answer): boolean {
  return listsFactor(answer, MFATypes.U2F) && Boolean(answer?.U2F_verif);
}

export function isMfaActivated(answer: Answer): boolean {
  return isTotpActivated(answer) || isOtpTelActivated(answer) || isU2fActivated(answer);
}

/** The code that the dialog asks for: an authenticator's, else one sent to the phone. */
export function announcedFactor(answer: Answer) {
  if (isTotpActivated(answer)) return MFATypes.TOTP;
  if (isOtpTelActivated(answer)) return MFATypes.OTPTEL;
  return null;
}
