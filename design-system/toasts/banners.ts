import { toastPresenter } from './presenter';

/** Shorthand for an error toast with an optional second line. */
export function showErrorBanner(title: string, description?: string) {
  toastPresenter.error(title, description);
}

export function showInfoBanner(title: string, description?: string) {
  toastPresenter.info(title, description);
}
