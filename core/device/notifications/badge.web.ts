/** The number on the app's icon. Absent where the system has no badge. */
export const updateBadge: ((count: number) => void) | undefined = undefined;
