import { ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/event-types';
import { trackPaymentEvent } from '../pay-rent/events';

export const InnMortgageEvents = {
  CLICK_MAKE_PAYMENT: 'click-inn-mortgage-make-payment',
  VIEW_AUTOPAY_SHEET: 'view-inn-mortgage-autopay-sheet',
  CLICK_CLAIM_LOAN: 'click-inn-mortgage-claim-loan',
  CLICK_DISMISS_CLAIM: 'click-inn-mortgage-dismiss-claim',
} as const;

export const AutopaySheetVariant = { TRANSFER_UPSELL: 'transfer-upsell', NOT_ALLOWED: 'not-allowed' } as const;

export const trackInnMortgageClick = (code: string, metadata: Record<string, unknown> = {}) =>
  trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code, objectType: ZelkEventObjectType.BUTTON, metadata });

export const trackInnMortgageModalView = (code: string, metadata: Record<string, unknown> = {}) =>
  trackPaymentEvent(ZelkEventType.OBJECT_VIEW, { code, objectType: ZelkEventObjectType.MODAL, metadata });

export const LoanMatchEvents = {
  VIEW: 'view-loan-match',
  CONNECT: 'click-loan-match-connect',
  DISMISS: 'click-loan-match-dismiss',
} as const;

export const trackLoanMatchView = (code: string, source: string) =>
  trackPaymentEvent(ZelkEventType.SCREEN_VIEW, { code, metadata: { source } });

export const trackLoanMatchClick = (code: string, source: string) =>
  trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code, metadata: { source } });
