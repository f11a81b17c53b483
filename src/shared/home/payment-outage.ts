import { isBelowVersion } from '@core/features/app-config/rules';
import { textOr } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';

export interface PaymentOutage {
  isOutage: boolean;
  title: string;
  description: string;
  hideAppstoreCta: boolean;
}

export const NO_OUTAGE: PaymentOutage = { isOutage: false, title: '', description: '', hideAppstoreCta: false };

interface Home {
  isMortgage: boolean;
  inNetwork: boolean;
}

function paymentKindOf({ isMortgage, inNetwork }: Home) {
  if (isMortgage) return 'inn-mortgage';
  return inNetwork ? 'inn-rent' : 'oon';
}

/** Whether the flag's variant stops this version of the app from paying for this home. */
export function readOutage(
  variant: { enabled?: boolean; payload?: { value?: unknown } },
  home: Home,
  appVersion: string,
): PaymentOutage {
  const payload = variant.payload?.value;
  if (!variant.enabled || !isRecord(payload)) return NO_OUTAGE;
  const minAppVersion = textOr(payload.minAppVersion, '');
  const isCovered = Array.isArray(payload.outagePayments) && payload.outagePayments.includes(paymentKindOf(home));
  if (!minAppVersion || !isCovered || !isBelowVersion(appVersion, minAppVersion)) return NO_OUTAGE;
  return {
    isOutage: true,
    title: textOr(payload.title, '') || 'App update available',
    description: textOr(payload.description, '') || 'Update your app to continue making payments.',
    hideAppstoreCta: payload.hideAppstoreCta === 'true',
  };
}
