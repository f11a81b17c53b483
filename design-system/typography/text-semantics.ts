import type { ReactNode } from 'react';
import type { TextProps } from 'react-native';
import type { TypographyCategory, TypographySize } from '../tokens/typography';
import { hasHiddenPart, wordsOf } from './spoken-words';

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

const LIST_DOT = '• ';

/**
 * Phones read a text as a whole, also a part that is hidden from screen readers, such as a price that no longer holds, and
 * the dot of a list's entry.
 */
export function spokenLabel(content: ReactNode): string | undefined {
  if (typeof content === 'string' && content.startsWith(LIST_DOT)) return content.slice(LIST_DOT.length);
  return hasHiddenPart(content) ? wordsOf(content) : undefined;
}
