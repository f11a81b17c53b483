import { isSubscribed, useGetFeaturesQuery } from '@core/features/user-agreement/requests';
import { creditReportApi } from './requests';

const {
  useGetCreditScoreQuery: useScore,
  useLazyGetCreditScoreQuery: useLazyScore,
  useGetRentalSimulationScoreQuery: useSimulation,
  useLazyGetRentalSimulationScoreQuery: useLazySimulation,
} = creditReportApi;

/** Only an explicit opt-out closes the gate; a missing entry or a failed request leaves it open. */
function useCreditEducationGate() {
  const { data, isLoading } = useGetFeaturesQuery();
  return { isDisabled: data !== undefined && !isSubscribed(data, 'CREDIT_EDUCATION'), isLoading };
}

const disabledTrigger = () => ({ unwrap: (): Promise<never> => Promise.reject() });

export function useGetCreditScoreQuery(skip = false) {
  const { isDisabled, isLoading } = useCreditEducationGate();
  const query = useScore(undefined, { skip: skip || isDisabled || isLoading });
  return { ...query, isDisabled, isLoading: isLoading || query.isLoading };
}

export function useGetRentalSimulationScoreQuery() {
  const { isDisabled } = useCreditEducationGate();
  return { ...useSimulation(undefined, { skip: isDisabled }), isDisabled };
}

export function useLazyGetCreditScoreQuery() {
  const { isDisabled } = useCreditEducationGate();
  const [trigger, state] = useLazyScore();
  return [isDisabled ? disabledTrigger : trigger, { ...state, isDisabled }] as const;
}

export function useLazyGetRentalSimulationScoreQuery() {
  const { isDisabled } = useCreditEducationGate();
  const [trigger, state] = useLazySimulation();
  return [isDisabled ? disabledTrigger : trigger, { ...state, isDisabled }] as const;
}
