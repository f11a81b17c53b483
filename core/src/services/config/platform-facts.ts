import { getDeviceFacts } from '@platform/device';
import { Platform } from 'react-native';
import { appConfiguration } from './app-configuration';

export const isIOS = Platform.OS === 'ios';
export const isAndroid = Platform.OS === 'android';

/** The version text itself. A browser has nothing installed and runs what this source says. */
export const getAppVersion = getDeviceFacts().appVersion ?? appConfiguration.runtimeVersion;
