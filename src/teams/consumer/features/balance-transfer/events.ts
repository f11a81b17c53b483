import { fsEvent } from '@core/services/events/feature-events';

export const BT_CLICK_CONFIRM_BANK = 'balance-transfer/click-confirm-bank';
export const BT_CLICK_SUBMIT_BANK_NAME = 'balance-transfer/click-submit-bank-name';
export const BT_ERROR_BANK_NAME_SUBMIT_FAILED = 'balance-transfer/error-bank-name-submit-failed';
export const BT_CLICK_AGREE = 'balance-transfer/click-agree';
export const BT_CLICK_SUBMIT_TRANSFER = 'balance-transfer/click-submit-transfer';
export const BT_VIEW_HISTORY = 'balance-transfer/view-history';

export const trackTransferEvent = (name: string, plan: string | undefined, properties?: object) =>
  fsEvent(name, { plan, ...properties, platform: 'mobile' });
