import type { StorePage } from './types';

export const storePage: StorePage = {
  storeName: 'Play Store',
  /** The newest version comes with the page. */
  async open() {
    globalThis.location.reload();
  },
};
