import { Dimensions, Platform } from 'react-native';

/** Android phones report their window a little shorter. */
const adjustment = Platform.select({ android: 0.04, default: 0 });

export const opacityOutputRange = [0, 1];
export const opacityOutputRangeReverse = [1, 0];
export const stickyHeaderFadeInStart = 0.15 - adjustment;
export const stickyHeaderFadeInEnd = 0.14 - adjustment;
export const stickyHeaderTitleFadeInStart = stickyHeaderFadeInStart - 0.04;
export const stickyHeaderTitleFadeInEnd = stickyHeaderFadeInEnd - 0.1;
export const leftElementXAnimationStart = stickyHeaderFadeInStart + 0.11;
export const leftElementXAnimationEnd = stickyHeaderFadeInEnd - 0.06;
export const stickyHeaderBackgroundIndex = -1;
export const middleFadeOutInputRange = [20, 10];
export const heroHeight = Dimensions.get('window').height / 2.5;
export const heroElementZIndex = 1;
export const stickHeaderZIndex = 99;
export const scrollViewContentIndex = 5;
export const stickyHeaderHeight = 70;

const PARALLAX = 0.75;

/**
 * The hero picture at a scroll offset. Pulled down it grows upwards from its lower edge; scrolled up it moves at a
 * quarter of the content's speed and fades. `height` is 0 until the picture was measured.
 */
export function heroMotion(offset: number, height: number, screenHeight: number) {
  'worklet';
  const shift = Math.max(0, offset) * PARALLAX;
  const scale = 1 + Math.max(0, -offset) / (height || screenHeight);
  const goneAt = Math.max(1, heroHeight / (screenHeight / heroHeight));
  return {
    opacity: 1 - Math.min(1, Math.max(0, offset) / goneAt),
    transform: [{ translateY: height / 2 }, { translateY: shift }, { scale }, { translateY: -height / 2 }],
  };
}

/** The sticky header's title rises into its place while the content's distance from the top falls. */
export function stickyTitleMotion(absoluteDistanceFromTop: number) {
  'worklet';
  const way = stickyHeaderTitleFadeInStart - stickyHeaderTitleFadeInEnd;
  const part = (stickyHeaderTitleFadeInStart - absoluteDistanceFromTop) / way;
  const shown = Math.max(0, Math.min(1, part));
  return { opacity: shown, transform: [{ translateY: 9 * (1 - shown) }] };
}
