import { awaitRedirect } from '@platform/links';
import { StatusBar } from 'react-native';
import type { InAppBrowser } from './types';
import { assertWebAddress } from './web-address';

const kit = () => import('expo-web-browser');

const defaults = { showTitle: true, enableBarCollapsing: true, createTask: false };

export const inAppBrowser: InAppBrowser = {
  async open(url) {
    assertWebAddress(url);
    const { openBrowserAsync } = await kit();
    await openBrowserAsync(url, defaults);
    // The browser leaves its own bar style behind; a new entry makes the app's count again.
    StatusBar.popStackEntry(StatusBar.pushStackEntry({ barStyle: 'dark-content' }));
  },

  async openAuthSession(url, redirectUrl, options) {
    assertWebAddress(url);
    const { openAuthSessionAsync } = await kit();
    const stopAwaiting = awaitRedirect(redirectUrl);
    const result = await openAuthSessionAsync(url, redirectUrl, { ...defaults, ...options }).finally(stopAwaiting);
    if ('url' in result) return { type: 'success', url: result.url };
    return { type: result.type === 'cancel' ? 'cancel' : 'dismiss' };
  },
};
