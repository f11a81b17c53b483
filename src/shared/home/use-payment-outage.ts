import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { useProperty } from '@core/features/residence/use-property';
import { getAppVersion } from '@core/services/config/platform-facts';
import { readOutage } from './payment-outage';

export const usePaymentOutage = () =>
  readOutage(useFeatureVariant('appIsPaymentOutageEnabled'), useProperty(), getAppVersion);
