import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { ownValue } from '@core/services/utilities/own-value';
import { ADD_HOME_STEP, isStepDone, type OnboardingActionType, STEPS } from './steps';
import { useOnboardingSteps } from './use-onboarding-steps';

/** A checklist record names no step, so its link tells which one it is. */
const STEP_BY_PATH: Partial<Record<string, OnboardingActionType>> = {
  'wallet/add': 'CARD_LINKING',
  rent: 'PAY_RENT',
  neighborhood: 'BENEFITS',
};

export function useChecklist() {
  const { data, isLoading, isUninitialized } = useOnboardingSteps();
  /** The icon and progress of a checklist item on the home feed, by its link. */
  function findProgress(link: string) {
    const actionType = ownValue(STEP_BY_PATH, link.replace(DEEP_LINK_SCHEME, ''));
    const step = data?.actions?.find((action) => action.actionType === actionType);
    return {
      icon: actionType && STEPS[actionType]?.icon,
      // The Rent tab would only ask for the home again.
      ...(step?.needsHome && { ...ADD_HOME_STEP, link: `${DEEP_LINK_SCHEME}my-home/add` }),
      /** Absent for what is no step, such as "See your status": nobody can finish it. */
      isDone: data?.completedAllSteps || (step && isStepDone(step)),
    };
  }
  return {
    isLoading,
    /** Nobody can say which steps the member has finished. A guest has finished none. */
    isUnknown: !data && !isLoading && !isUninitialized,
    findProgress,
  };
}
