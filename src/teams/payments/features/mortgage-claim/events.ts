import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { ZelkEventType } from '@core/services/analytics/event-types';

export const LoanMatchEvents = {
  VIEW: 'view-loan-match',
  CONNECT: 'click-loan-match-connect',
  DISMISS: 'click-loan-match-dismiss',
} as const;

export const trackLoanMatchView = (code: string, source: string) =>
  trackPaymentEvent(ZelkEventType.SCREEN_VIEW, { code, metadata: { source } });

export const trackLoanMatchClick = (code: string, source: string) =>
  trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code, metadata: { source } });
