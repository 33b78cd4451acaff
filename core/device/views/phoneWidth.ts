/** A phone has its width by itself. */
export function keepPhoneWidth() {}
