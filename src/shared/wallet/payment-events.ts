import { PaymentMethodEvents } from '@core/constants/analytics-events/payments-housing-events';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { checkIsBankAccount, checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { getWalletMethodFee } from '@core/features/wallet/method-fees';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { trackEvent, ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { handleError } from '@core/services/errors/handle-error';

type Metadata = Record<string, unknown>;

interface PaymentEvent {
  code?: string;
  objectType?: ZelkEventObjectType;
  screen?: string;
  metadata?: Metadata;
}

/** Nobody waits for it, and no payment goes otherwise because an event could not be sent. */
export function trackPaymentEvent(eventType: ZelkEventType | (string & {}), event: PaymentEvent = {}): void {
  const { code, screen, metadata } = event;
  // What is clicked in a payment is a button, and a click that doesn't say on what is invalid.
  const { objectType = eventType === ZelkEventType.OBJECT_CLICK ? ZelkEventObjectType.BUTTON : undefined } = event;
  trackEvent(eventType as ZelkEventType, {
    code,
    objectType,
    metadata: { ...(screen ? { screen } : {}), ...metadata },
  }).catch((err: unknown) => handleError({ err, tags: { operationId: 'trackPaymentEvent' } }));
}

interface SelectionOptions {
  flow?: string;
  isAutopay?: boolean;
  isDefaultMethod?: boolean;
  walletFeeSchedule?: FeeScheduleItem[];
}

export const getIsDefaultMethod = (account?: WalletAccount | null): boolean =>
  (checkIsBankAccount(account) && account.defaultAccount === true) ||
  (checkIsWalletCreditCard(account) && account.isDefaultCard === true);

const trackSelection = (metadata: Metadata) =>
  trackPaymentEvent(ZelkEventType.OBJECT_INTERACTED, {
    code: PaymentMethodEvents.PAYMENT_METHOD_SELECTED,
    metadata,
  });

function kindOf(account: WalletAccount): string {
  if (checkIsBankAccount(account)) return 'bank_account';
  return checkIsVenmoPaymentMethod(account) ? 'venmo' : (account.cardProduct ?? account.issuer);
}

/** Which kind of account it was and what it costs; never which one. */
export function trackPaymentMethodSelected(
  account: WalletAccount,
  { walletFeeSchedule = [], ...options }: SelectionOptions = {},
): void {
  const fee = getWalletMethodFee(walletFeeSchedule, account);
  trackSelection({ ...options, method: kindOf(account), feeValue: fee?.feeValue, chargeType: fee?.chargeType });
}

export const trackBnplPaymentMethodSelected = (provider: BnplProvider, options: SelectionOptions = {}): void =>
  trackSelection({ ...options, method: provider });
