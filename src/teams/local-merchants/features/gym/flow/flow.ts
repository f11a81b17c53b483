import { EquinoxStep } from '@core/features/gym/types';
import { useEquinoxSignUpData } from './sign-up-data';
import { useEquinoxNavigation } from './step-navigation';

/** In the order of the sign-up screen. The plan is chosen together with the club. */
export const FLOW_STEPS: readonly EquinoxStep[] = [
  EquinoxStep.SELECT_LOCATION,
  EquinoxStep.SELECT_BONUS,
  EquinoxStep.REVIEW_AND_SIGNUP,
  EquinoxStep.CHECKOUT_SUCCESS,
];

/** The sign-up of the nearest `EquinoxFlowProvider`: its step, its choices, and the ways to change both. */
export const useEquinoxFlow = () => ({ ...useEquinoxSignUpData(), ...useEquinoxNavigation<EquinoxStep>() });
