import type { SliderRange } from './slider-steps';

/** A phone's reader moves a slider by its actions, not by keys. */
export function slideByKeys(_value: number, _range: SliderRange, _change: (value: number) => void): object {
  return {};
}
