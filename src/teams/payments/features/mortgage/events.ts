import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';

export const InnMortgageEvents = {
  CLICK_MAKE_PAYMENT: 'inn-mortgage-click-make-payment',
  VIEW_AUTOPAY_SHEET: 'inn-mortgage-view-autopay-sheet',
  CLICK_CANCEL_PAYMENT: 'inn-mortgage-click-cancel-payment',
  CLICK_CANCEL_AUTOPAY: 'inn-mortgage-click-cancel-autopay',
  CLICK_CLAIM_LOAN: 'inn-mortgage-click-claim-loan',
  CLICK_DISMISS_CLAIM: 'inn-mortgage-click-dismiss-claim',
  CANCEL_PAYMENT_FAILED: 'inn-mortgage-cancel-payment-failed',
  CANCEL_AUTOPAY_FAILED: 'inn-mortgage-cancel-autopay-failed',
} as const;

export const AutopaySheetVariant = {
  ACTIVE_AUTOPAY: 'active-autopay',
  PAYMENT_ON_ITS_WAY: 'payment-on-its-way',
  SCHEDULED_PAYMENT: 'scheduled-payment',
  BIWEEKLY: 'biweekly',
  TRANSFER_UPSELL: 'transfer-upsell',
  CANNOT_TRANSFER: 'cannot-transfer',
  NOT_ALLOWED: 'not-allowed',
} as const;

export type AutopaySheetVariant = (typeof AutopaySheetVariant)[keyof typeof AutopaySheetVariant];

type Metadata = Record<string, unknown>;

export const trackInnMortgageClick = (code: string, metadata: Metadata = {}) =>
  trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code, objectType: ZelkEventObjectType.BUTTON, metadata });

export const trackInnMortgageModalView = (code: string, metadata: Metadata = {}) =>
  trackPaymentEvent(ZelkEventType.OBJECT_VIEW, { code, objectType: ZelkEventObjectType.MODAL, metadata });

export const trackInnMortgageError = (code: string, metadata: Metadata) =>
  trackPaymentEvent(ZelkEventType.ERROR, { code, metadata });
