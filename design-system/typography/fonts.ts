import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { FONT } from '../tokens/typography';

const textFonts = {
  [FONT.regular]: require('@expo-google-fonts/hanken-grotesk/400Regular/HankenGrotesk_400Regular.ttf'),
  [FONT.medium]: require('@expo-google-fonts/hanken-grotesk/500Medium/HankenGrotesk_500Medium.ttf'),
  [FONT.semibold]: require('@expo-google-fonts/hanken-grotesk/600SemiBold/HankenGrotesk_600SemiBold.ttf'),
};

const monoFonts: Record<string, number> = {
  [FONT.monoRegular]: require('@expo-google-fonts/geist-mono/400Regular/GeistMono_400Regular.ttf'),
  [FONT.monoMedium]: require('@expo-google-fonts/geist-mono/500Medium/GeistMono_500Medium.ttf'),
};

const LONGEST_WAIT = 2000;

let loading: Promise<void> | undefined;
let isSettled = false;

// A phone has all fonts at hand, and keeps the size and look of texts that stood before theirs came.
const firstFonts = Platform.OS === 'web' ? textFonts : { ...textFonts, ...monoFonts };

/** An iPhone slants no letters by itself: without a font for them, emphasized words look like all others. */
function loadItalics(): Promise<void> | undefined {
  // Written so that the other builds leave the file out.
  if (Platform.OS === 'ios') {
    const upright = { path: textFonts[FONT.regular] };
    const path = require('@expo-google-fonts/hanken-grotesk/400Regular_Italic/HankenGrotesk_400Regular_Italic.ttf');
    return loadAsync([{ fontFamily: FONT.regular, fontDefinitions: [upright, { path, style: 'italic' }] }]);
  }
}

/** Starts loading the text fonts, once. Resolves when they have loaded or failed. */
export function loadTextFonts(): Promise<void> {
  const settle = () => {
    isSettled = true;
  };
  // A family that has been asked for takes no more faces, so the one with italics comes first.
  loading ??= Promise.all([loadItalics(), loadAsync(firstFonts)]).then(settle, settle);
  return loading;
}

/**
 * True once text can be drawn in its own font. The app waits for it behind the splash, so that lines
 * don't move afterwards; a font that is slow or missing never keeps a member out.
 */
export function useKitFonts(): boolean {
  const [isReady, setReady] = useState(isSettled);
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), LONGEST_WAIT);
    void loadTextFonts().then(() => setReady(true));
    return () => clearTimeout(timer);
  }, []);
  return isReady;
}

const asked = new Set<string>();

/** Card and account numbers have a font of their own, which browsers fetch with the first of them. */
export function askForMonoFont(family: string) {
  const file = monoFonts[family];
  if (!file || asked.has(family)) return;
  asked.add(family);
  // Without it the digits stand in the device's own font, and the next number asks again.
  loadAsync({ [family]: file }).catch(() => asked.delete(family));
}
