import { selectIsProd } from '@core/features/app-config/selectors';
import { getStore } from '@core/features/store/current-store';
import { type ListSource, ListSourceEnum } from '@core/features/wallet/vocabulary';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { Config } from '@core/services/config/build-config';
import { showToast } from '@kit/toasts/show-toast';
import { cardSwitchingKit } from '@platform/card-switching';
import { PARTNER_UNAVAILABLE } from '@platform/stand-in';

/** A kit that is done has no use for what the app makes of it. */
async function quietly(complete?: () => unknown) {
  try {
    await complete?.();
  } catch {}
}

/** Opens the card-switching kit for one merchant. `complete` runs when the card was taken, and when the kit closes. */
export function linkCardToMerchant(
  merchantId: number | string,
  sessionId: string,
  entryPoint: ListSource = ListSourceEnum.WALLET_TAB,
  complete?: () => unknown,
): void {
  const isProd = selectIsProd(getStore().getState());
  const subscriptions = [
    cardSwitchingKit.addListener('knot:onSuccess', ({ merchant }) => {
      void trackEvent(
        'Knot',
        entryPoint === ListSourceEnum.ONBOARDING
          ? { action: 'merchant_linked_onboarding' }
          : { action: 'merchant_added', merchant },
      );
      void quietly(complete);
    }),
    cardSwitchingKit.addListener('knot:onError', ({ errorCode, errorDescription }) => {
      // The SDK shows its own errors, unless it couldn't open.
      if (errorCode === PARTNER_UNAVAILABLE) showToast({ title: errorDescription, type: 'negative' });
      if (entryPoint === ListSourceEnum.ONBOARDING) return void quietly(complete);
      void trackEvent('Knot', {
        action: 'connect_card_failure',
        error_code: errorCode,
        error_description: errorDescription,
      });
    }),
    cardSwitchingKit.addListener('knot:onExit', () => {
      void quietly(complete);
      for (const subscription of subscriptions) subscription.remove();
    }),
  ];
  void trackEvent('Knot', { action: 'knot_sdk_opened' });
  cardSwitchingKit.open({
    useSearch: false,
    sessionId,
    useCategories: true,
    clientId: isProd ? Config.KNOT_CLIENT_ID_PROD_PUBLIC : Config.KNOT_CLIENT_ID_STAGING_PUBLIC,
    merchantIds: [merchantId],
    product: 'card_switcher',
    entryPoint,
    environment: isProd ? 'production' : 'development',
  });
}
