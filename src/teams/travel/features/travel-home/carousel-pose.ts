import { Extrapolation, interpolate } from 'react-native-reanimated';

/** The vertical step between stacked cards. */
export const CARD_GAP = 18;
export const SCALE_FACTOR = 0.95;
export const OPACITY_FACTOR = 0.85;

const { CLAMP, EXTEND } = Extrapolation;

/** How a card lies. `distance` is 0 for the front card, 1 for the one behind it, and below 0 once swiped away. */
export function getCardPose(distance: number, count: number, width: number) {
  'worklet';
  const places = [0, 1, 2, 3, 4];
  const layers = places.map((place) => (count - place) * 10);
  return {
    translateY: interpolate(distance, [0, 1], [-CARD_GAP, 0], EXTEND),
    translateX: interpolate(distance, [-1, 0, 1], [-width, 0, 0], CLAMP),
    scale: interpolate(distance, [0, 1], [1, SCALE_FACTOR], EXTEND),
    opacity: interpolate(distance, [-1, -0.8, 0, 1], [0, 0.9, 1, OPACITY_FACTOR], CLAMP),
    zIndex: Math.round(interpolate(distance, places, layers, CLAMP)),
  };
}
