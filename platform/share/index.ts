import { Share } from 'react-native';
import { showSystemView } from '../window-overlay/system-views';
import type { ShareText } from './types';

export type { SharedText } from './types';

export const shareText: ShareText = async ({ title, text }) => {
  await showSystemView(() => Share.share({ title, message: text }, { dialogTitle: title, subject: title }));
  return undefined;
};
