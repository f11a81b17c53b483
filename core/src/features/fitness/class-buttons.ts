import { FitnessClassStateV2 } from './enums';

export interface ClassButtonConfig {
  text: string;
  disabled: boolean;
  /** A lock in place of a label. */
  showLockIcon: boolean;
  buttonColor: 'secondary' | 'context';
}

const button = (text: string, config: Partial<ClassButtonConfig> = {}): ClassButtonConfig => ({
  text,
  disabled: false,
  showLockIcon: false,
  buttonColor: 'context',
  ...config,
});

/** The button of a class in a list. */
export const BUTTON_CONFIG_BY_STATUS: Readonly<Record<FitnessClassStateV2, ClassButtonConfig>> = {
  [FitnessClassStateV2.BOOKED]: button('Manage', { buttonColor: 'secondary' }),
  [FitnessClassStateV2.REGULAR_SEAT_BOOKABLE]: button('Book'),
  [FitnessClassStateV2.VELLORA_SEAT_BOOKABLE]: button('Book'),
  [FitnessClassStateV2.VELLORA_CLASS_REGULAR_SEAT_BOOKABLE]: button('Book'),
  [FitnessClassStateV2.NO_SPOTS_AVAILABLE]: button('Unavailable', { disabled: true }),
  [FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE]: button('', { disabled: true, showLockIcon: true }),
  [FitnessClassStateV2.EQUINOX_BOOKABLE]: button('Book'),
  [FitnessClassStateV2.EQUINOX_ADD_TO_CAL]: button('Add to Cal'),
  [FitnessClassStateV2.ZEPHYR_BOOKABLE]: button('Book'),
  [FitnessClassStateV2.ZEPHYR_ADD_TO_CAL]: button('Add to Cal'),
};
