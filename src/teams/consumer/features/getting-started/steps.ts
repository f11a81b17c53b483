import type { IconToken } from '@kit/icons/icon-token';

export const supportedOnboardingStepActionTypes = {
  PAY_RENT: 'PAY_RENT',
  CARD_LINKING: 'CARD_LINKING',
  BENEFITS: 'BENEFITS',
  REWARDS: 'REWARDS',
} as const;

export type OnboardingActionType = keyof typeof supportedOnboardingStepActionTypes;

export const STEPS: Readonly<Record<string, { icon: IconToken; title: string }>> = {
  PAY_RENT: { icon: 'house-regular', title: 'Pay your rent or mortgage' },
  CARD_LINKING: { icon: 'credit-card-regular', title: 'Link your cards' },
  BENEFITS: { icon: 'map-trifold-regular', title: 'Explore your neighborhood' },
  REWARDS: { icon: 'gift-regular', title: 'Use your points' },
};

export const ADD_HOME_STEP = { icon: 'house-plus-regular', title: 'Add your home' };

export const isSupportedStep = <Step extends { actionType: string }>(
  step: Step,
): step is Step & { actionType: OnboardingActionType } =>
  Object.hasOwn(supportedOnboardingStepActionTypes, step.actionType);

export const isStepDone = ({ status }: { status: string }) => status === 'COMPLETE' || status === 'COMPLETED';
