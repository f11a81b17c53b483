/*
 * Passes `showToast` down a bridged context and builds the toasts for car-service bookings. The
 * two builders fix colour, type and duration for success and failure; the exported toasts are
 * finished requests that a component hands to the `showToast` it gets from `useToast`.
 */
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { showToast, type ToastRequest } from '@kit/toasts/show-toast';
import type { ReactNode } from 'react';
import { createBridgedContext } from './bridged-context';

const { Bridge, useValue } = createBridgedContext<{ showToast: (toast: ToastRequest) => void }>(
  'useToast must be used within ToastProvider',
);

export const ToastContextBridge = Bridge;
export const useToast = useValue;

const toast = { showToast };
export const ToastProvider = ({ children }: { children: ReactNode }) => <Bridge value={toast}>{children}</Bridge>;

const success = (title: string): ToastRequest => ({
  title,
  icon: <Icon token="car-front-fill" size="content-md" color="validation/foreground/content/success" />,
  animationType: 'TOP',
  duration: 5000,
  type: 'positive',
});

/**
 * Stays for 6 seconds, against 5 for a success, and lets the caller replace the warning icon.
 */
const failure = (title: string, icon: IconToken = 'warning-fill'): ToastRequest => ({
  title,
  icon: <Icon token={icon} size="content-md" color="validation/foreground/content/error" />,
  animationType: 'TOP',
  duration: 6000,
  type: 'negative',
});

export const carServiceAdded = success(
  'Zelk Car Service added to check\nYour car will be called once you complete checkout',
);
export const carServiceRemoved = success('Zelk Car Service removed');
export const failedToBookCarService = failure('Issue booking your ride\nTry booking again or contact support');
export const failedToProcessPayment = failure('Issue processing your payment\nTry booking again or contact support');
export const failedToSelectPlace = failure(
  'Issue selecting a valid place\nTry again or contact support',
  'map-pin-fill',
);
export const somethingWentWrong = failure('Something went wrong\nTry again or contact support');

/**
 * A missing or empty title falls back to the general failure. Any other title gets a request of
 * its own, with the warning icon.
 */
export const withError = ({ title }: { title?: string }): ToastRequest => (title ? failure(title) : somethingWentWrong);
