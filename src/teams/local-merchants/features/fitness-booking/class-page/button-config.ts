import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import { FitnessClassStateV2 } from '@core/features/fitness/enums';

const { BOOKED } = FitnessClassStateV2;

export const CLASS_BUTTON_CONFIG_BY_STATUS: typeof BUTTON_CONFIG_BY_STATUS = {
  ...BUTTON_CONFIG_BY_STATUS,
  [BOOKED]: { ...BUTTON_CONFIG_BY_STATUS[BOOKED], text: 'Manage booking' },
};
