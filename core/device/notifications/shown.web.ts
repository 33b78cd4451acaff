/** A page shows no notifications. */
export function dismissNotifications() {}
