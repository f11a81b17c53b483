import type { KeyboardEvent } from 'react';
import { type SliderRange, stepBy } from './slider-steps';

export const SLIDER_ROLE: object = { role: 'slider' };

const steps: Record<string, number> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  PageUp: 10,
  PageDown: -10,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

export function slideByKeys(value: number, range: SliderRange, change: (value: number) => void): object {
  return {
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key];
      if (!step) return;
      event.preventDefault();
      change(stepBy(value, step, range));
    },
  };
}
