import { awaitRedirect } from '@platform/links';
import { Linking, Platform, StatusBar } from 'react-native';
import { showSystemView } from '../window-overlay/system-views';
import type { InAppBrowser } from './types';
import { assertWebAddress } from './web-address';

const kit = () => import('expo-web-browser');

/** Names the browser on Android, which would otherwise hand pages of our own website back to the app. */
async function getDefaults() {
  const defaults = { showTitle: true, enableBarCollapsing: true };
  if (Platform.OS !== 'android') return defaults;
  const { getCustomTabsSupportingBrowsersAsync } = await kit();
  const { preferredBrowserPackage, browserPackages } = await getCustomTabsSupportingBrowsersAsync();
  const browserPackage = preferredBrowserPackage ?? browserPackages[0];
  if (!browserPackage) throw new Error('This phone has no browser');
  return { ...defaults, browserPackage };
}

export const inAppBrowser: InAppBrowser = {
  async open(url) {
    assertWebAddress(url);
    const { dismissBrowser, openBrowserAsync } = await kit();
    const defaults = await getDefaults();
    // An iPhone's browser lies over the app until it closes, also over what one of its own links opens there.
    const close = async () => void (await dismissBrowser());
    const link = Linking.addEventListener('url', () => void close().catch(() => {}));
    await showSystemView(() => openBrowserAsync(url, defaults), { isPage: true }).finally(() => link.remove());
    // The browser leaves its own bar style behind; a new entry makes the app's count again.
    StatusBar.popStackEntry(StatusBar.pushStackEntry({ barStyle: 'dark-content' }));
  },

  async openAuthSession(url, redirectUrl, options) {
    assertWebAddress(url);
    const { openAuthSessionAsync } = await kit();
    const defaults = await getDefaults();
    const openPage = () => {
      const stopAwaiting = awaitRedirect(redirectUrl);
      return openAuthSessionAsync(url, redirectUrl, { ...defaults, ...options }).finally(stopAwaiting);
    };
    const result = await showSystemView(openPage, { isPage: true });
    if (result && 'url' in result) return { type: 'success', url: result.url };
    return { type: result?.type === 'cancel' ? 'cancel' : 'dismiss' };
  },
};
