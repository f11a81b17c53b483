import { securityKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { secureStorage } from '@platform/secure-storage';
import { within } from '@platform/time-limit';

const LONGEST_ANSWER = 5000;

/** One text in the secure storage. A copy that an older version left in plain storage moves there on the first read. */
function secret(name: string) {
  let known: Promise<string | undefined> | undefined;

  async function load(): Promise<string | undefined> {
    const plain = zelkStorage.getString(name);
    if (!plain) return secureStorage.getItem(name);
    await secureStorage.setItem(name, plain);
    zelkStorage.remove(name);
    return plain;
  }

  return {
    /** A storage that refuses or never answers reads as nothing stored, and is asked again the next time. */
    async get(): Promise<string | undefined> {
      known ??= load();
      const asked = known;
      try {
        return await within(LONGEST_ANSWER, asked, 'The secure storage does not answer');
      } catch {
        if (known === asked) known = undefined;
        return undefined;
      }
    },
    async set(text: string): Promise<void> {
      known = Promise.resolve(text);
      zelkStorage.remove(name);
      await secureStorage.setItem(name, text);
    },
  };
}

/** Proves to the service that this phone was recognised by its carrier; requests with `deviceToken` carry it. */
export const deviceToken = secret(securityKeys.DEVICE_TOKEN);
/** What the last phone authentication answered. */
export const snaToken = secret(securityKeys.SNA_TOKEN);
