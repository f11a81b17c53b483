import { nativeApplicationVersion } from 'expo-application';
import { modelId, modelName, osName, osVersion } from 'expo-device';
import type { DeviceFacts } from './types';

export const getDeviceFacts = (): DeviceFacts => ({
  appVersion: nativeApplicationVersion ?? undefined,
  systemName: osName ?? '',
  systemVersion: osVersion ?? '',
  model: modelId ?? modelName ?? '',
});
