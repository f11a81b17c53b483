import { shareAsync } from 'expo-sharing';
import { showSystemView } from '../window-overlay/system-views';
import type { ShareFile } from './types';

export const shareFile: ShareFile = ({ uri, type }, title) =>
  showSystemView(() => shareAsync(uri, { mimeType: type, dialogTitle: title }));
