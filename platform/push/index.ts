import { PERMISSION_ACCESS, type PermissionAccess } from '@platform/location/types';
import * as Notifications from 'expo-notifications';
import type { PushPayload, PushService } from './types';

/** Of what the engagement service sends, an iPhone's kit leaves all of its own in the trigger. */
function payloadOf({ notification }: Notifications.NotificationResponse): PushPayload {
  const { content, trigger } = notification.request;
  const sent = trigger && 'payload' in trigger ? trigger.payload : undefined;
  const url = content.data?.url ?? sent?.url;
  return { url: typeof url === 'string' ? url : undefined };
}

function accessOf({ granted, canAskAgain }: Notifications.NotificationPermissionsStatus): PermissionAccess {
  if (granted) return PERMISSION_ACCESS.GRANTED;
  return canAskAgain ? PERMISSION_ACCESS.DENIED : PERMISSION_ACCESS.BLOCKED;
}

export const pushService: PushService = {
  getPermission: async () => accessOf(await Notifications.getPermissionsAsync()),
  requestPermission: async () => accessOf(await Notifications.requestPermissionsAsync()),
  onOpened(listener) {
    const tell = (response: Notifications.NotificationResponse) => {
      // The system would name it again, and open its link once more, when the app is drawn anew.
      Notifications.clearLastNotificationResponse();
      listener(payloadOf(response));
    };
    const first = Notifications.getLastNotificationResponse();
    if (first) tell(first);
    const subscription = Notifications.addNotificationResponseReceivedListener(tell);
    return () => subscription.remove();
  },
};
