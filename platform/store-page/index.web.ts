import type { StorePage } from './types';

const address = process.env.EXPO_PUBLIC_PLAY_STORE_URL;

export const storePage: StorePage = {
  storeName: 'Play Store',
  async open() {
    if (!address) throw new Error('This build names no store page');
    globalThis.open(address, '_blank', 'noopener,noreferrer');
  },
};
