import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';

const { ZELK_PROTECT_OFF, ZELK_PROTECT_ON, POINTS, THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD, ACH } =
  AcceptedPaymentMethod;

/** What payees outside the network accept. */
export const acceptedCheckPaymentMethods: AcceptedPaymentMethod[] = [ZELK_PROTECT_OFF, ZELK_PROTECT_ON, POINTS];
export const acceptedOONBillPayScopes = [
  ...acceptedCheckPaymentMethods,
  THIRD_PARTY_CREDIT_CARD,
  THIRD_PARTY_DEBIT_CARD,
];
export const acceptedOONBillPayIncludingACHScopes = [...acceptedOONBillPayScopes, ACH];

/** An amount as the payment forms write it: no leading zero, thousands separated, two decimals or none. */
export const currencyRegex = /^(?:0|[1-9]\d{0,2}(?:,\d{3})*)(?:\.\d{2})?$/;

export const KEYBOARD_HEIGHT_OFFSET = 10;
export const CMS_ZELK_CARD_IMAGE_ALT = 'payment-upsell-image';

export const formatVenmoHandle = (handle?: string | null) =>
  !handle || handle.startsWith('@') ? (handle ?? '') : `@${handle}`;
