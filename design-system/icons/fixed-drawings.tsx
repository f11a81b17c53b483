/*
 * Wraps ZelkIcon in small components that settle the drawing, or a part of its name, and a default
 * size. They all go through `drawn`, which hands color, style and test id on unchanged; without a
 * color, ZelkIcon takes the theme's primary content color.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import type { IconToken } from './icon-token';
import ZelkIcon from './ZelkIcon';

interface DrawnProps {
  color?: string;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Both sides are passed on explicitly, so ZelkIcon's own default size plays no part. A `width` of
 * 30 alone on a 24-point icon gives a 30 by 24 box.
 */
const drawn = (name: IconToken, size: number, { width = size, height = size, ...rest }: DrawnProps) => (
  <ZelkIcon name={name} width={width} height={height} {...rest} />
);

export const WarningIcon = ({ type = 'triangle', ...rest }: DrawnProps & { type?: 'triangle' | 'circle' }) =>
  drawn(type === 'triangle' ? 'warning-fill' : 'warning-circle-fill', 20, rest);

/**
 * Without `triangle` this draws the circle, while `WarningIcon` starts from the triangle.
 */
export const AlertIcon = ({ triangle, ...rest }: DrawnProps & { triangle?: boolean }) =>
  drawn(triangle ? 'warning-regular' : 'warning-circle-regular', 24, rest);

export const InfoIcon = (props: DrawnProps) => drawn('info-regular', 24, props);
export const HelpIcon = (props: DrawnProps) => drawn('question-circle-regular', 24, props);
export const PlusIcon = (props: DrawnProps) => drawn('plus-regular', 24, props);
export const MinusIcon = (props: DrawnProps) => drawn('minus-regular', 24, props);
export const CheckCircle = (props: DrawnProps) => drawn('check-circle-fill', 24, props);

type Direction = 'left' | 'right' | 'up' | 'down';

interface DirectionProps extends DrawnProps {
  direction?: Direction;
  size?: number;
}

/**
 * The direction becomes part of the token: `up` gives `caret-up-regular`.
 */
export const Chevron = ({ direction = 'right', size = 24, ...rest }: DirectionProps) =>
  drawn(`caret-${direction}-regular`, size, rest);

export const Arrow = ({ direction = 'left', size = 20, ...rest }: DirectionProps) =>
  drawn(`arrow-${direction}-regular`, size, rest);

interface DevIconProps extends DrawnProps {
  /**
   * May come without a weight: `bell` is drawn as `bell-regular`.
   */
  name: string;
  size?: number;
  /** Colors the drawing's accents, where it has any. */
  effectColor?: string;
}

/** The icons of the developer screens: the kit's own, by name. */
export const AllDevIcons = ({ name, size = 24, effectColor: _, ...rest }: DevIconProps) => drawn(name, size, rest);
