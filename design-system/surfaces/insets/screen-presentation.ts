import { createContext, useContext } from 'react';

export interface ScreenPresentation {
  /** The screen lies over another one and starts below the status bar. */
  isModal: boolean;
}

const ON_THE_STACK: ScreenPresentation = { isModal: false };

/** The navigator's screen wrapper provides it for every screen. */
export const ScreenPresentationContext = createContext<ScreenPresentation>(ON_THE_STACK);

export const useScreenPresentationContext = () => useContext(ScreenPresentationContext);

/** How high the modal around is, which ends at the window's foot. An iPhone measures what is in it from its own top. */
export const ModalHeightContext = createContext<number | undefined>(undefined);

/** Presentations whose screens start below the status bar. A full-screen modal covers it and keeps its top inset. */
export const MODAL_PRESENTATIONS: readonly string[] = ['modal', 'formSheet', 'pageSheet'];

/** Screens that are drawn as a modal whatever their route's presentation says. */
export const STATIC_MODAL_SCREENS: readonly string[] = [];
