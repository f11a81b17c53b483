import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import type { PlxOffer } from './types';

export interface Footnote {
  /** Its number on its screen, from 1. */
  index: number;
  disclaimer: string;
}

/** By screen key; see `usePlxFootnoteScreenKey`. */
export type FootnoteScreens = Record<string, Footnote[]>;

const disclaimersOf = (offers: readonly PlxOffer[]): string[] =>
  offers.flatMap(({ displayConfig, stackedOffers, _serviceSearch }) => [
    ...(displayConfig?.baseDisclaimer ? [displayConfig.baseDisclaimer] : []),
    ...disclaimersOf(stackedOffers ?? []),
    ...disclaimersOf(_serviceSearch?.offers ?? []),
  ]);

const plxFootnotes = createSlice({
  name: 'plxFootnotes',
  initialState: { screens: {} as FootnoteScreens },
  reducers: {
    /** Replaces the screen's footnotes, so a screen with several placements passes the offers of all of them. */
    setPlxFootnotes({ screens }, { payload }: PayloadAction<{ offers: readonly PlxOffer[]; screen: string }>) {
      const disclaimers = [...new Set(disclaimersOf(payload.offers))];
      const current = screens[payload.screen]?.map(({ disclaimer }) => disclaimer);
      // Every card reads this state, so a refresh with the same disclaimers must not change it.
      if (shallowEqual(current, disclaimers)) return;
      screens[payload.screen] = disclaimers.map((disclaimer, position) => ({ index: position + 1, disclaimer }));
    },
  },
});

export const { setPlxFootnotes } = plxFootnotes.actions;

const selectPlxFootnotes = registerSlice(plxFootnotes, 'member');

export const selectPlxFootnotesScreens = (state: RootState) => selectPlxFootnotes(state).screens;
