/*
 * Turns a token into a themed drawing: the token is normalized, its path looked up, and the path
 * wrapped in colored layers. While the path is still loading there are no layers, but the drawing
 * already has its full size.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { CONTENT, ICON_SIZES, type IconSizeToken } from '../tokens/sizes';
import { layersOf } from './branded-cards';
import { Drawing } from './Drawing';
import { useDrawing } from './drawings';
import { toIconToken } from './icon-names';
import type { IconToken } from './icon-token';

export interface IconProps {
  token: IconToken;
  size?: IconSizeToken;
  color?: ColorToken;
  style?: StyleProp<ViewStyle>;
  /** Takes the colors of an interactive scheme in place of `color`. */
  isInteractive?: boolean;
  interactiveVariant?: 'neutral-primary' | (string & {});
  /**
   * Fades the icon to 0.36 opacity, but only together with `isInteractive`.
   */
  disabled?: boolean;
  testID?: string;
}

/**
 * Where both lists share a name, the `ICON_SIZES` value wins, as it is spread last.
 */
const sizes: Record<string, number> = { ...CONTENT, ...ICON_SIZES };

export const iconSize = (size: IconSizeToken): number => sizes[size] ?? CONTENT['content-sm'];

export function Icon({
  token,
  size = 'content-sm',
  color = 'element/foreground/content/on-surface',
  style,
  isInteractive,
  disabled,
  testID,
}: IconProps) {
  const { newTheme } = useZelkTheme();
  const path = useDrawing(toIconToken(token));
  const shown = isInteractive ? 'action/foreground/content/primary' : color;
  // `layersOf` gets the token as it came, since branded cards are keyed without the weight that
  // `toIconToken` adds.
  return (
    <Drawing
      layers={layersOf(token, path, newTheme.color[shown])}
      width={iconSize(size)}
      style={[isInteractive && disabled && { opacity: 0.36 }, style]}
      testID={testID}
    />
  );
}
