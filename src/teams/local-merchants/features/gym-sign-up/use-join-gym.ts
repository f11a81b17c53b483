import { equinoxApi } from '@core/features/gym/requests';
import { getEquinoxLinkStatusVariant } from '@core/features/gym/rules';
import type { EquinoxSignupPayload, MembershipPlan } from '@core/features/gym/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useCheckoutSubmission } from './checkout/use-checkout-submission';

const { endpoints } = equinoxApi;
const FRESH = { forceRefetch: true, subscribe: false };

export const GYM_MEMBERSHIP = 'gym-membership';

export const planIdOf = ({ id, name }: MembershipPlan) => id ?? name;

/** What the member agrees to by pressing. */
export interface MembershipOrder {
  payload: EquinoxSignupPayload;
  planName: string;
  dueToday: DollarAmount;
}

/** Creates and charges a membership once, also when the response is lost. */
export function useJoinGym(onJoined: (order: MembershipOrder) => void) {
  const dispatch = useAppDispatch();
  return useCheckoutSubmission<MembershipOrder, unknown>(
    {
      name: GYM_MEMBERSHIP,
      send: ({ payload }, { idempotencyKey }) =>
        dispatch(endpoints.createMember.initiate({ ...payload, idempotencyKey }, { track: false })).unwrap(),
      readAnswer: acceptAnyAnswer,
      // Only a member without a membership gets here, so an active one is the one that was just sent.
      async lookUp() {
        const details = await dispatch(endpoints.getMemberDetails.initiate(undefined, FRESH)).unwrap();
        const status = details.equinoxMembershipInfo?.membershipStatus;
        return getEquinoxLinkStatusVariant(details.linkStatus, status) === 'linked' ? details : undefined;
      },
      async recheck({ payload: { facilityId, planId, startDate }, dueToday }) {
        const plans = await dispatch(endpoints.getMembershipPlans.initiate({ facilityId, startDate }, FRESH)).unwrap();
        const plan = plans.find((each) => planIdOf(each) === planId);
        if (!plan) return 'This membership is no longer offered.';
        const { totalDueToday } = plan.planProperties;
        return totalDueToday === dueToday ? undefined : `${toCurrencyString(totalDueToday)} is now due today.`;
      },
      describe: ({ planName, dueToday }) => `${planName} membership, ${toCurrencyString(dueToday)} today`,
    },
    (order) => onJoined(order),
  );
}
