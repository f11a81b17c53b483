import { nativeApplicationVersion } from 'expo-application';
import { manufacturer, modelId, modelName, osName, osVersion } from 'expo-device';
import { Platform } from 'react-native';
import type { DeviceFacts } from './types';

/** Android phones mostly have a number for a name, such as "SM-S928U". */
function withMaker(name: string): string {
  if (!manufacturer || name.toLowerCase().startsWith(manufacturer.toLowerCase())) return name;
  return `${manufacturer.charAt(0).toUpperCase()}${manufacturer.slice(1)} ${name}`;
}

/** "iPhone SE (2nd generation)" has to fit into the parentheses of a user agent. */
function nameOf(model = ''): string {
  const name = model.replace(/ \(.*/, '');
  return Platform.OS === 'android' ? withMaker(name) : name;
}

export const getDeviceFacts = (): DeviceFacts => ({
  appVersion: nativeApplicationVersion ?? undefined,
  systemName: osName ?? '',
  systemVersion: osVersion ?? '',
  model: modelId ?? modelName ?? '',
  name: nameOf(modelName ?? undefined),
});
