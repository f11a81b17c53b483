import { seal, unseal } from './index.web';
import type { TabStorage } from './types';

export const tabStorage: TabStorage = {
  keep(name, text) {
    const keeping = seal(text)
      .then(({ iv, content }) => sessionStorage.setItem(name, JSON.stringify([[...iv], [...new Uint8Array(content)]])))
      // A browser that can't seal it, or has no room, keeps nothing.
      .catch(() => {});
    return () => void keeping.then(() => sessionStorage.removeItem(name));
  },
  async find(name) {
    try {
      const [iv, content] = JSON.parse(sessionStorage.getItem(name) ?? '[]') as number[][];
      return iv && content && (await unseal({ iv: new Uint8Array(iv), content: new Uint8Array(content).buffer }));
    } catch {
      // The browser has thrown away the key that it was sealed with.
      return undefined;
    }
  },
};
