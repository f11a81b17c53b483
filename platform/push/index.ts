import * as Notifications from 'expo-notifications';
import type { PushPayload, PushService } from './types';

const payloadOf = ({ notification }: Notifications.NotificationResponse): PushPayload => {
  const { url } = (notification.request.content.data ?? {}) as { url?: unknown };
  return { url: typeof url === 'string' ? url : undefined };
};

export const pushService: PushService = {
  requestPermission() {
    Notifications.requestPermissionsAsync().catch(() => {});
  },
  onOpened(listener) {
    const first = Notifications.getLastNotificationResponse();
    if (first) {
      // It stays known to the system, and would open its link again at the next start.
      Notifications.clearLastNotificationResponse();
      listener(payloadOf(first));
    }
    const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
      listener(payloadOf(response)),
    );
    return () => subscription.remove();
  },
};
