import { requireNativeView } from 'expo';
import type { AddPassButton } from './index';

export const addPassButton: AddPassButton = requireNativeView('AddPassButton');
