import { requireNativeView } from 'expo';
import type { ComponentType } from 'react';
import type { AddPassButtonProps } from './types';

/** Our own native module. */
export const addPassButton: ComponentType<AddPassButtonProps> = requireNativeView<AddPassButtonProps>('AddPassButton');
