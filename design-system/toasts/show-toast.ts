import type { ReactNode } from 'react';
import { type ToastType, toastPresenter } from './presenter';

export interface ToastRequest {
  title?: string;
  /** A first line above the message. */
  heading?: string;
  type?: ToastType | (string & {});
  icon?: ReactNode;
  onPress?: () => void;
  onClose?: () => void;
  /** Milliseconds; 5000 when not given. */
  duration?: number;
  /** Only "BOTTOM" places the toast at the bottom. */
  animationType?: 'TOP' | 'BOTTOM' | (string & {});
  /** Shows a close control and stays until the member uses it. */
  requireDismiss?: boolean;
  /** A toast of the same id takes the place of the one on screen. */
  id?: string;
}

export function showToast({
  title,
  heading,
  type = 'regular',
  icon,
  onPress,
  onClose,
  duration = 5000,
  animationType,
  requireDismiss = false,
  id,
}: ToastRequest) {
  toastPresenter.show(
    { title, heading, type, icon, onPress, onClose, showClose: requireDismiss },
    {
      duration: requireDismiss ? Number.POSITIVE_INFINITY : duration,
      position: animationType === 'BOTTOM' ? 'bottom-center' : 'top-center',
      ...(id && { id }),
    },
  );
}
