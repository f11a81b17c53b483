export type HapticKind =
  | 'selection'
  /** So light that it can follow a finger from step to step. */
  | 'clockTick'
  | 'impactLight'
  | 'impactMedium'
  | 'impactHeavy'
  | 'notificationSuccess'
  | 'notificationWarning'
  | 'notificationError';
