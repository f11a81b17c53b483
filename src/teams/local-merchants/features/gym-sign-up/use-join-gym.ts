import { equinoxApi } from '@core/features/gym/requests';
import { getEquinoxLinkStatusVariant, isBeingConfirmed } from '@core/features/gym/rules';
import type {
  EquinoxMemberDetails,
  EquinoxSignupPayload,
  MembershipPlan,
  SelectedMembership,
} from '@core/features/gym/types';
import { refreshAfterTreatment } from '@core/features/spa/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { LookUpOptions } from '@core/services/submission/types';
import { useCheckoutSubmission } from '@core/services/submission/use-checkout-submission';
import type { EquinoxCheckoutResult } from '../gym/flow/sign-up-data';

const { endpoints } = equinoxApi;
const FRESH = { forceRefetch: true, subscribe: false };

export const GYM_MEMBERSHIP = 'gym-membership';

/** While the outcome of a sign-up is unknown. */
export const CHECKING_ADVICE = 'We’re checking with Equinox. If you try again, you’ll only join and be charged once.';

export const planIdOf = ({ id, name }: MembershipPlan) => id ?? name;

/** The member's plan, which another club may have under another id. A club's first one when they have none there. */
export const findPlan = (plans: readonly MembershipPlan[] = [], chosen?: Pick<SelectedMembership, 'id' | 'name'>) =>
  plans.find((plan) => planIdOf(plan) === chosen?.id) ?? plans.find(({ name }) => name === chosen?.name) ?? plans[0];

/** What the member agrees to by pressing. */
export interface MembershipOrder {
  payload: EquinoxSignupPayload;
  clubName: string;
  planName: string;
  dueToday: DollarAmount;
  pricePerMonth: DollarAmount;
  lines: EquinoxCheckoutResult['lines'];
}

type SentMembership = Pick<MembershipOrder, 'clubName' | 'planName'> & { startDate: string };

/** A member has one membership at a time, so another one proves that the order wasn't carried out. */
type JoinAnswer = 'joined' | 'other-membership';

const isLinked = ({ linkStatus, equinoxMembershipInfo }: EquinoxMemberDetails) =>
  getEquinoxLinkStatusVariant(linkStatus, equinoxMembershipInfo?.membershipStatus) === 'linked';

/** The member may also have joined in another window or at the club. */
export function isSentMembership({ equinoxMembershipInfo }: EquinoxMemberDetails, sent: Partial<SentMembership> = {}) {
  const { facilityName, planName, membershipStartDate } = equinoxMembershipInfo ?? {};
  const pairs = [
    [facilityName, sent.clubName],
    [planName, sent.planName],
    [membershipStartDate?.slice(0, 10), sent.startDate],
  ];
  return pairs.every(([held, wanted]) => !held || !wanted || held === wanted);
}

/** Finds out what became of a sign-up whose response was lost. */
export function useMembershipLookUp(): Required<
  Pick<LookUpOptions<JoinAnswer>, 'name' | 'readAnswer' | 'lookUp' | 'onAccepted'>
> {
  const dispatch = useAppDispatch();
  return {
    name: GYM_MEMBERSHIP,
    readAnswer: (answer) => (answer === 'joined' ? 'accepted' : 'refused'),
    async lookUp({ pinned }) {
      const details = await dispatch(endpoints.getMemberDetails.initiate(undefined, FRESH)).unwrap();
      // Nobody whose account is pending can sign up, so it is the sign-up that the partner is confirming.
      if (isBeingConfirmed(details)) return 'joined';
      if (!isLinked(details)) return undefined;
      return isSentMembership(details, pinned) ? 'joined' : 'other-membership';
    },
    // The sign-up bonus is points or a complimentary session.
    onAccepted: () => dispatch(refreshAfterTreatment()),
  };
}

/** Creates and charges a membership once, also when the response is lost. */
export function useJoinGym(onJoined: (order: MembershipOrder) => void) {
  const dispatch = useAppDispatch();
  return useCheckoutSubmission<MembershipOrder, JoinAnswer>(
    {
      ...useMembershipLookUp(),
      isOnceOnly: true,
      async send({ payload, clubName, planName, dueToday: totalDueToday }, { idempotencyKey, pin }) {
        pin<SentMembership>({ clubName, planName, startDate: payload.startDate });
        const request = { ...payload, totalDueToday, idempotencyKey };
        await dispatch(endpoints.createMember.initiate(request, { track: false })).unwrap();
        return 'joined';
      },
      async recheck({ payload: { facilityId, planId, startDate }, dueToday, pricePerMonth }) {
        const plans = await dispatch(endpoints.getMembershipPlans.initiate({ facilityId, startDate }, FRESH)).unwrap();
        const plan = plans.find((each) => planIdOf(each) === planId);
        if (!plan) return 'This membership is no longer offered.';
        const { totalDueToday, firstMonth } = plan.planProperties;
        if (firstMonth.monthlyFee && firstMonth.monthlyFee !== pricePerMonth) {
          return `This membership is now ${toCurrencyString(firstMonth.monthlyFee)} a month.`;
        }
        return totalDueToday === dueToday ? undefined : `${toCurrencyString(totalDueToday)} is now due today.`;
      },
      describe: ({ planName, dueToday }) => `${planName} membership, ${toCurrencyString(dueToday)} today`,
    },
    onJoined,
  );
}
