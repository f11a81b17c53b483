import type { TextProps } from 'react-native';
import type { TypographyCategory, TypographySize } from '../tokens/typography';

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
