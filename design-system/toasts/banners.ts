import { toastPresenter } from './presenter';

/** A short message of a failure, for code that has no screen of its own. */
export function showErrorBanner(title: string, description?: string) {
  toastPresenter.error(title, description);
}

export function showInfoBanner(title: string, description?: string) {
  toastPresenter.info(title, description);
}
