import { isRecord } from '@core/services/utilities/is-record';

/** What the point-of-sale vendor's own payment form needs to charge a card. */
export interface ToastPaymentCredentials {
  paymentId: string;
  toastMerchantId: string;
  oauthToken: string;
  sessionSecret: string;
  paymentIntentId?: string;
  applePayLabel?: string;
  invoiceNumber?: number;
}

/** The first of the keys that holds more than blanks; the empty text when none does. */
export function pickNonEmptyString(record: Record<string, unknown>, keys: readonly string[]): string {
  const values = keys.map((key) => record[key]);
  return values.find((value): value is string => typeof value === 'string' && value.trim() !== '') ?? '';
}

const plainRecord = (value: unknown) => (isRecord(value) && !Array.isArray(value) ? value : undefined);

/** The vendor writes its fields in either case, flat or under `data`. Throws when one of the credentials is missing. */
export function normalizeInitializeToastPaymentResponse(response: unknown): ToastPaymentCredentials {
  if (!isRecord(response)) throw new Error('Invalid Toast initialize-payment response: expected object');
  const source = plainRecord(response.data) ?? response;
  const details = plainRecord(source.toastDetails) ?? plainRecord(source.toast_details) ?? {};
  const read = (...keys: string[]) => pickNonEmptyString(source, keys);
  const readEither = (...keys: string[]) => read(...keys) || pickNonEmptyString(details, keys);

  const credentials = {
    paymentId: read('paymentId', 'payment_id'),
    toastMerchantId:
      read('toastMerchantId', 'toast_merchant_id', 'toastMerchantGuid', 'toast_merchant_guid') ||
      pickNonEmptyString(details, ['toastRestaurantId', 'toast_restaurant_id', 'toastMerchantId', 'toast_merchant_id']),
    oauthToken: readEither('oauthToken', 'oauth_token'),
    sessionSecret: readEither('sessionSecret', 'session_secret'),
  };
  if (Object.values(credentials).includes('')) {
    throw new Error(
      'Toast initialize-payment response missing required credential fields (expected payment id, Toast merchant id, oauth token, session secret)',
    );
  }

  const paymentIntentId = read('paymentIntentId', 'payment_intent_id');
  const applePayLabel = read('applePayLabel', 'apple_pay_label');
  const invoiceNumber = source.invoiceNumber ?? source.invoice_number;
  return {
    ...credentials,
    ...(paymentIntentId && { paymentIntentId }),
    ...(applePayLabel && { applePayLabel }),
    ...(typeof invoiceNumber === 'number' && Number.isFinite(invoiceNumber) && { invoiceNumber }),
  };
}
