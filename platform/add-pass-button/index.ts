import type { ComponentType } from 'react';
import type { AddPassButtonProps } from './types';

/** The system's own button for adding a card to the wallet. Only iPhones have one, and their stores accept no other. */
export const addPassButton: ComponentType<AddPassButtonProps> | undefined = undefined;
