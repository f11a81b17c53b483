import { requireNativeModule } from 'expo';
import type { AppGroup } from './types';

/** Our own native module: the shared preferences of the app group, and the app's own "companions" ones on Android. */
export const appGroup: AppGroup = requireNativeModule<AppGroup>('AppGroup');
