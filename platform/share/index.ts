import { Share } from 'react-native';
import type { ShareText } from './types';

export type { SharedText } from './types';

export const shareText: ShareText = async ({ title, text }) => {
  await Share.share({ title, message: text }, { dialogTitle: title, subject: title });
  return undefined;
};
