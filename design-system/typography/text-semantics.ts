import type { ReactNode } from 'react';
import type { TextProps } from 'react-native';
import type { TypographyCategory, TypographySize } from '../tokens/typography';
import { hasHiddenPart, hasSigns, wordsOf } from './spoken-words';

type Press = NonNullable<TextProps['onPress']>;

/** What a pressable text needs beside its callback; phones press texts by themselves. */
export const pressProps = (_onPress: Press, onHold: (isHeld: boolean) => void): object => ({
  onPressIn: () => onHold(true),
  onPressOut: () => onHold(false),
});

/** Phones know headings, but not their levels. */
export const headingProps = (
  _type: TypographyCategory,
  _size: TypographySize,
  _isScreenTitle: boolean,
): object | undefined => undefined;

/**
 * Phones read a text as a whole, also a part that is hidden from screen readers, such as a price that no longer holds, and
 * every dot.
 */
export const spokenLabel = (content: ReactNode): string | undefined =>
  hasHiddenPart(content) || hasSigns(content) ? wordsOf(content) : undefined;
