import { recheckShownHome } from '@core/features/residence/recheck-home';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { showErrorBanner } from '@kit/toasts/banners';

/**
 * For a request that names the home on screen. The service refuses it once the member has switched to another one elsewhere,
 * and trying again wouldn't help. Then `forms` close: a second press would save for that home what was typed for the former.
 */
export async function tellOfFailure(message: string, forms: string[] = []) {
  const otherHome = await recheckShownHome().catch(() => undefined);
  if (otherHome && forms.length > 0) replaceScreens((name) => forms.includes(name));
  showErrorBanner(otherHome ?? message);
}
