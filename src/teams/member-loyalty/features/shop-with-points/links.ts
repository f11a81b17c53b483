import { trackError, trackLinkClick } from '@core/services/analytics/product-analytics';
import { getApiHosts, resolveFullUrl } from '@core/services/config/hosts';
import { showToast } from '@kit/toasts/show-toast';
import { inAppBrowser } from '@platform/in-app-browser';

export const ShoppingTrackingEvents = {
  GO_TO_AMAZON: 'go-to-amazon',
  ERROR_GOING_TO_AMAZON: 'error-going-to-amazon',
  OPEN_FIS_TERMS: 'open-fis-terms',
  ERROR_OPENING_FIS_TERMS: 'error-opening-fis-terms',
} as const;

const trackedOpener = (code: string, errorCode: string) => async (link: string) => {
  void trackLinkClick(code);
  try {
    await inAppBrowser.open(resolveFullUrl(getApiHosts().websiteUrl, link) ?? link);
  } catch (error) {
    void trackError(errorCode, error as Error);
    showToast({ title: 'We couldn’t open that page. Please try again.', type: 'negative' });
  }
};

export const openAmazon = trackedOpener(
  ShoppingTrackingEvents.GO_TO_AMAZON,
  ShoppingTrackingEvents.ERROR_GOING_TO_AMAZON,
);
export const openFisTerms = trackedOpener(
  ShoppingTrackingEvents.OPEN_FIS_TERMS,
  ShoppingTrackingEvents.ERROR_OPENING_FIS_TERMS,
);
