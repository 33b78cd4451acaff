/*
 * Reads and requests the notification permission; iOS's provisional status counts as permitted,
 * and the request's outcome isn't returned.
 */
import {
  getPermissionsAsync,
  IosAuthorizationStatus,
  requestPermissionsAsync,
} from 'expo-notifications';

export async function isPermitted() {
  const { granted, ios } = await getPermissionsAsync();
  return granted || ios?.status === IosAuthorizationStatus.PROVISIONAL;
}

export async function requestPermission() {
  await requestPermissionsAsync();
}
