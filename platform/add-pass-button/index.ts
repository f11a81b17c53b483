import type { ComponentType } from 'react';
import type { ViewProps } from 'react-native';

export type AddPassButton = ComponentType<ViewProps & { onAdd?: () => void }>;

/** The system's own button for adding a card to the wallet. Only iPhones have one, and their stores accept no other. */
export const addPassButton: AddPassButton | undefined = undefined;
