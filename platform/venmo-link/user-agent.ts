import { getDeviceFacts } from '@platform/device';
import { Platform } from 'react-native';

const MAX_LENGTH = 500;

/** Venmo takes printable ASCII only. What can't be cleaned gives way to the app's own name. */
export function sanitizeUserAgent(userAgent?: string | null): string {
  const printable = (userAgent ?? '').replace(/[^ -~]/g, '').slice(0, MAX_LENGTH);
  if (printable.trim()) return printable;
  const { appVersion = '1.0.0', model } = getDeviceFacts();
  return `ZelkMobile/${appVersion} (${Platform.OS}; ${model})`;
}
