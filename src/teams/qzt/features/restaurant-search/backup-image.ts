import type { ImageSourcePropType } from 'react-native';

/** For a restaurant without a picture of its own. */
export const DiningBackupImage: ImageSourcePropType = require('./assets/DiningBackup.png');
