/*
 * Builds the action that posts a message to support; nothing is sent until it is dispatched.
 */
import { type ApiCallAction, redirect } from '../api/requestActions';

/**
 * Names the press and is also the stem of the success and error types, so a new value changes all
 * three.
 */
export const SEND_SUPPORT_MAIL = 'SEND_SUPPORT_MAIL';

/** Writes to the platform's support. `onError` also runs when there was no answer. */
export function contactSupport(
  body: { subject: string; message: string },
  onSuccess?: () => void,
  onError?: () => void,
): ApiCallAction {
  return {
    type: 'API_CALL',
    url: '/misc/sendSupportMail',
    method: 'POST',
    params: body,
    types: {
      success: [`${SEND_SUPPORT_MAIL}_SUCCESS`, ...redirect(onSuccess)],
      error: [`${SEND_SUPPORT_MAIL}_ERROR`, ...redirect(onError)],
      noConnection: [{ type: 'API_NO_CONNECTION' }, ...redirect(onError)],
    },
    meta: { press: SEND_SUPPORT_MAIL, showsOwnFailure: true },
  };
}
