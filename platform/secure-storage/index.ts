import { File, Paths } from 'expo-file-system';
import {
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  deleteItemAsync,
  getItemAsync,
  type SecureStoreOptions,
  setItemAsync,
} from 'expo-secure-store';
import { isFirstStart } from '../key-value/zelk-storage';
import type { SecureStorage } from './types';

/** Readable once the phone was unlocked, so that a push can be answered; never part of a backup. */
const options: SecureStoreOptions = {
  keychainService: 'com.zelk.mobile.secure',
  keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
};

/**
 * The key-value store is empty in a new installation, but also when its file was damaged. A file beside it tells the two
 * apart: the system deletes it with the app.
 */
function isUnmarked(): boolean {
  try {
    const mark = new File(Paths.document, 'installed');
    if (mark.exists) return false;
    mark.create();
  } catch {
    // Rather a member who signs in once more than one who finds another's account.
  }
  return true;
}

// In this order, so that an app that is there already gets its mark at the next start.
const isNewInstallation = isUnmarked() && isFirstStart;
const cleared = new Map<string, Promise<void>>();

/** iPhones keep what a deleted app stored here: whoever installed it again would be signed in as its former member. */
async function clearFormerInstallation(name: string) {
  if (!isNewInstallation) return;
  const clearing = cleared.get(name) ?? deleteItemAsync(name, options).catch(() => {});
  cleared.set(name, clearing);
  await clearing;
}

export const secureStorage: SecureStorage = {
  async getItem(name) {
    await clearFormerInstallation(name);
    return (await getItemAsync(name, options)) ?? undefined;
  },
  async setItem(name, text) {
    await clearFormerInstallation(name);
    await setItemAsync(name, text, options);
  },
  removeItem: (name) => deleteItemAsync(name, options),
};
