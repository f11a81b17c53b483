/*
 * Display texts for class categories and for the partner's seat errors, looked up by code.
 */
import { ownValue } from '@core/services/utilities/own-value';
import { soulCycleErrors } from './enums';

export const CATEGORY_LABELS: Readonly<Record<string, string>> = {
  barre: 'Barre',
  boxing: 'Boxing',
  cycling: 'Cycling',
  dance: 'Dance',
  hiit: 'HIIT',
  pilates: 'Pilates',
  regeneration: 'Regeneration',
  running: 'Running',
  sculpt: 'Sculpt',
  strength: 'Strength',
  swim: 'Swim',
  yoga: 'Yoga',
};

/**
 * A category without a label is shown as it came.
 */
export const getCategoryLabel = (category: string) => ownValue(CATEGORY_LABELS, category) ?? category;

const SEAT_TAKEN = 'Requested seat has already been taken';

/**
 * Both codes mean the same to the member, so they share one message.
 */
export const ErrorCodeToMsg: Readonly<Record<string, string>> = {
  [soulCycleErrors.REQUESTED_SEAT_NOT_AVAILABLE]: SEAT_TAKEN,
  [soulCycleErrors.RANDOM_SEAT_COLLISION]: SEAT_TAKEN,
};
