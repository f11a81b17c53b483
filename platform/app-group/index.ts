import { createMMKV, type MMKV } from 'react-native-mmkv';
import type { AppGroup } from './types';

/** Lies in the folder of the app group (`AppGroupIdentifier` in Info.plist), where companions open it by this name. */
const SHARED = 'companions';

let shared: MMKV | undefined;

function open() {
  shared ??= createMMKV({ id: SHARED, mode: 'multi-process' });
  return shared;
}

export const appGroup: AppGroup = {
  setItem: async (key, value) => open().set(key, value),
  removeItem: async (key) => void open().remove(key),
};
