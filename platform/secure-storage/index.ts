import {
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  deleteItemAsync,
  getItemAsync,
  type SecureStoreOptions,
  setItemAsync,
} from 'expo-secure-store';
import type { SecureStorage } from './types';

/** Readable once the phone was unlocked, so that a push can be answered; never part of a backup. */
const options: SecureStoreOptions = {
  keychainService: 'com.zelk.mobile.secure',
  keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
};

export const secureStorage: SecureStorage = {
  getItem: async (name) => (await getItemAsync(name, options)) ?? undefined,
  setItem: (name, text) => setItemAsync(name, text, options),
  removeItem: (name) => deleteItemAsync(name, options),
};
