/*
 * Turns a failure of unknown shape into a message for the member and a key for analytics.
 * reportStorefrontError uses both: it sends the tracking event and then shows the toast, whose
 * retry button closes it and runs the caller's callback. Components can reach the same function
 * through useStorefrontErrorHandler.
 */
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { format } from '@core/services/errors/zelk-error';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { toastPresenter } from '@kit/toasts/presenter';
import { StorefrontErrorMessages } from './texts';

type MessageKey = keyof typeof StorefrontErrorMessages;

/**
 * Several codes may lead to one text: INVALID_ITEM_IN_CART shows that of CART_ACTION. A code that
 * isn't listed falls through to the error's own message or the fallback.
 */
const MESSAGE_BY_CODE = new Map<string, MessageKey>([
  ['FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION', 'FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION'],
  ['FAILED_TO_HAVE_LOCATION_CENTER', 'FAILED_TO_HAVE_LOCATION_CENTER'],
  ['UNABLE_TO_PROCESS_ADDRESS', 'UNABLE_TO_PROCESS_ADDRESS'],
  ['CART_ACTION', 'CART_ACTION'],
  ['INVALID_ITEM_IN_CART', 'CART_ACTION'],
  ['TAX_ESTIMATE_UNAVAILABLE', 'TAX_ESTIMATE_UNAVAILABLE'],
  ['CHECKOUT_ERROR_INSUFFICIENT_FUNDS', 'CHECKOUT_ERROR_INSUFFICIENT_FUNDS'],
  ['INSUFFICIENT_ZELK_CASH', 'CHECKOUT_ERROR_INSUFFICIENT_FUNDS'],
  ['ALCOHOL_HOURS_RESTRICTED', 'ALCOHOL_HOURS_RESTRICTED'],
]);

export function getStorefrontErrorMessage(error: unknown, fallback: string = StorefrontErrorMessages.DEFAULT): string {
  if (!error) return fallback;
  const { code, message, humanReadableMessage } = format(error);
  const known = MESSAGE_BY_CODE.get(code);
  if (known) return StorefrontErrorMessages[known];
  // The error's own message is used only if humanReadableMessage is set and the message isn't
  // blank.
  return humanReadableMessage && message.trim() ? message : fallback;
}

interface Failure {
  name?: string;
  code?: string | number;
  httpError?: { status?: number; fetchError?: { name?: string } };
}

/** Tells failures apart in analytics, without anything about the member. */
export function getStorefrontErrorKey(error: unknown): string | undefined {
  if (!error) return undefined;
  // The cast checks nothing, so each field may be missing. The order of the checks matters: a name
  // wins over an httpError, and that over a bare code. An httpError with status 503 and no more
  // gives 'api_error:503:fetch_error'.
  const { name, code, httpError } = error as Failure;
  if (name) return code ? `${name}:${code}` : name;
  if (httpError) {
    const { status = 'unknown_status', fetchError } = httpError;
    return `api_error:${status}:${fetchError?.name ?? 'fetch_error'}`;
  }
  if (code) return `error:${code}`;
  // A thrown string ends here as 'String', an object without a prototype as 'unknown_error'.
  return (error as object).constructor?.name || 'unknown_error';
}

export const defaultZelkToastConfig = {
  animationType: 'BOTTOM',
  type: 'negative',
  title: StorefrontErrorMessages.DEFAULT,
  actionText: 'Retry',
} as const;

const TOAST_ID = 'storefront-error';

interface FailureReport {
  /** For a failure without a message of its own. */
  fallback?: string;
  trackingCode?: string;
  /** Offers "Retry". */
  onRetry?: () => unknown;
}

/** Tells the member what went wrong. A second failure replaces the first one's toast. */
export function reportStorefrontError(error: unknown, { fallback, trackingCode, onRetry }: FailureReport = {}) {
  const { type, title, actionText } = defaultZelkToastConfig;
  const code = trackingCode ?? 'storefront-error';
  // The catch keeps a failed tracking call from becoming an unhandled rejection. The toast doesn't
  // wait for the call.
  trackEvent(ZelkEventType.ERROR, { code, metadata: { errorKey: getStorefrontErrorKey(error) } }).catch(() => {});
  const retry = () => {
    toastPresenter.dismiss(TOAST_ID);
    void onRetry?.();
  };
  toastPresenter.show(
    {
      type,
      title: getStorefrontErrorMessage(error, fallback ?? title),
      rightElement: onRetry && <ButtonLink content={actionText} size="small" onPress={retry} />,
    },
    { id: TOAST_ID, position: 'bottom-center' },
  );
}

/**
 * Made once, so the hook returns the same object at each render and effects can depend on it
 * without running again.
 */
const handler = { handleError: reportStorefrontError };

export const useStorefrontErrorHandler = () => handler;
