import {
  carServiceAdded,
  failedToBookCarService,
  withError,
} from '@app/teams/local-merchants/features/car-service/context/toast';
import type { ToastRequest } from '@kit/toasts/show-toast';

export const carServiceUpdated: ToastRequest = {
  ...carServiceAdded,
  title: 'Zelk Car Service updated\nYour car will be called once you complete checkout',
};

export const failedToUpdateCarService: ToastRequest = {
  ...failedToBookCarService,
  title: 'Issue updating your ride\nYour ride is still booked as it was',
};

export const failedToRemoveCarService = (reason: string) => withError({ title: `Issue removing your ride\n${reason}` });
export const failedToCancelCarService = (reason: string) =>
  withError({ title: `Issue canceling your ride\n${reason}` });
