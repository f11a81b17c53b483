import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { trackPaymentEvent } from './payment-events';

export const trackVenmoError = (code: string, screen: string, metadata?: Record<string, unknown>) =>
  trackPaymentEvent(ZelkEventType.ERROR, { code, screen, metadata });
