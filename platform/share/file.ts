import { shareAsync } from 'expo-sharing';
import type { ShareFile } from './types';

export const shareFile: ShareFile = ({ uri, type }, title) => shareAsync(uri, { mimeType: type, dialogTitle: title });
