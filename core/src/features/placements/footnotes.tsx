import { useShallowEqualSelector } from '@core/features/store/hooks';
import { convertIntegerToSuperscript } from '@core/services/text/superscript';
import { NavigationRouteContext } from '@react-navigation/native';
import { createContext, type ReactNode, useContext } from 'react';
import { type Footnote, type FootnoteScreens, selectPlxFootnotesScreens } from './state';

const ScreenKeyContext = createContext<string | undefined>(undefined);

/** `useRoute` would throw for a card in a sheet that is hosted above the screens. */
const useRouteName = () => useContext(NavigationRouteContext)?.name;

/** Gives each category its own footnotes where one route shows several categories. */
export function PlxFootnoteScreenProvider({ categoryToken, children }: { categoryToken: string; children: ReactNode }) {
  const routeName = useRouteName();
  return <ScreenKeyContext value={`${routeName ?? ''}:${categoryToken}`}>{children}</ScreenKeyContext>;
}

export function usePlxFootnoteScreenKey(): string | undefined {
  const routeName = useRouteName();
  return useContext(ScreenKeyContext) ?? routeName;
}

const NO_FOOTNOTES: readonly Footnote[] = [];

export const getFootnotesForScreen = (screens: FootnoteScreens, key?: string): readonly Footnote[] =>
  (key ? screens[key] : undefined) ?? NO_FOOTNOTES;

export const findFootnoteByDisclaimer = (screens: FootnoteScreens, key?: string, disclaimer?: string | null) =>
  disclaimer ? getFootnotesForScreen(screens, key).find((footnote) => footnote.disclaimer === disclaimer) : undefined;

export const findFootnoteByIndex = (screens: FootnoteScreens, key: string | undefined, index: number) =>
  getFootnotesForScreen(screens, key).find((footnote) => footnote.index === index);

/** Appends the number that the disclaimer has on this screen: "Earn 3X³". */
export function useApplyFootnote<Text extends string | null | undefined>(
  disclaimer: string | null | undefined,
  text: Text,
  disabled = false,
): Text | string {
  const screenKey = usePlxFootnoteScreenKey();
  const screens = useShallowEqualSelector(selectPlxFootnotesScreens);
  const index = findFootnoteByDisclaimer(screens, screenKey, disclaimer)?.index;
  return !disabled && index && text ? `${text}${convertIntegerToSuperscript(index)}` : text;
}
