import { requestStoreReview } from '@platform/store-review';

/** A link, mostly from a push, may ask for the store's own review prompt. */
export function openInAppReview(url: string) {
  if (!url.includes('in-app-review')) return;
  requestStoreReview().catch(() => {});
}
