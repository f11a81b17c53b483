import type { ComponentType, PropsWithChildren } from 'react';

export type WindowOverlay = ComponentType<PropsWithChildren<{ unstable_accessibilityContainerViewIsModal?: boolean }>>;

/** A layer above every native screen. Only iPhones have one and need it. */
export const windowOverlay: WindowOverlay | undefined = undefined;
