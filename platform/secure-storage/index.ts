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

const cleared = new Map<string, Promise<void>>();

/** iPhones keep what a deleted app stored here: whoever installed it again would be signed in as its former member. */
async function clearFormerInstallation(name: string) {
  if (!isFirstStart) return;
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
