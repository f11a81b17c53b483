import { trackEvent } from '@core/services/analytics/session-analytics';
import { requestStoreReview } from '@platform/store-review';

const tell = (inAppReviewShown: boolean) =>
  trackEvent('Review modal initiated', { positive: null, inAppReviewShown, trigger: 'pushNotification' });

/** A link, mostly from a push, may ask for the store's own review prompt. */
export function openInAppReview(url: string) {
  if (!url.includes('in-app-review')) return;
  requestStoreReview().then(
    () => tell(true),
    () => tell(false),
  );
}
