import { pushNotificationPermissionSelector, setPushNotificationPermission } from '@core/features/permissions/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useAppState } from '@core/services/utilities/use-app-state';
import { PERMISSION_ACCESS } from '@platform/location/types';
import { pushService } from '@platform/push';
import { useSelector } from 'react-redux';

/** Whether the phone lets notifications through. Read again when the member comes back from the phone's settings. */
export function usePushPermission() {
  const dispatch = useAppDispatch();
  const { access } = useSelector(pushNotificationPermissionSelector);
  const keep = (answer: ReturnType<typeof pushService.getPermission>) =>
    void answer.then((found) => dispatch(setPushNotificationPermission(found))).catch(() => {});
  useAppState(() => keep(pushService.getPermission()), undefined, true);
  return { isBlocked: access === PERMISSION_ACCESS.BLOCKED, request: () => keep(pushService.requestPermission()) };
}
