import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ManageNotificationsScreen: { cardId?: string } | undefined;
    NotificationSettingsScreen: { cardId: string; notificationId: string };
  }
}

export const cardAlertScreens: RouteEntry[] = [
  {
    name: 'ManageNotificationsScreen',
    path: 'wallet/card/notifications',
    getComponent: lazyScreen(() => import('./screens/ManageNotificationsScreen')),
  },
  {
    name: 'NotificationSettingsScreen',
    path: 'wallet/cards/:cardId/notifications/:notificationId',
    getComponent: lazyScreen(() => import('./screens/NotificationSettingsScreen')),
  },
];
