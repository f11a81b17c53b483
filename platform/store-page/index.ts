import { Linking, Platform } from 'react-native';
import type { StorePage } from './types';

const isIOS = Platform.OS === 'ios';

const address = isIOS
  ? process.env.EXPO_PUBLIC_APP_STORE_URL
  : (process.env.EXPO_PUBLIC_PLAY_STORE_URL ?? 'market://details?id=com.zelk.mobile');

export const storePage: StorePage = {
  storeName: isIOS ? 'App Store' : 'Play Store',
  async open() {
    if (!address) throw new Error('This build names no store page');
    await Linking.openURL(address);
  },
};
