/*
 * Keeps the state of one award claim and shares it through a context, from picking a reward to
 * rating it. `useClaimState` holds everything in a single object, the provider puts it in reach of
 * the steps, and `useClaimEscrowRewards` reads it there. The other hooks keep server data fresh:
 * one refetches what can be claimed when the screen gains focus, the other looks up a claim and,
 * once it is accepted, invalidates the balances it changes.
 */
import { invalidateEscrow, useFindAwardClaimMutation } from '@core/features/awards/requests';
import type { AwardClaim } from '@core/features/awards/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { fsEvent } from '@core/services/events/feature-events';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { useIsFocused } from '@react-navigation/native';
import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import type { PointSplitForm, PointSplitRecipient, SplitType } from '../point-deposit/types';

/**
 * Names the submission in `useClaimLookUp` and is what `onRewardClick` forgets, so both must use
 * the same value.
 */
const CLAIM = 'award-claim';

/**
 * Numbered from 0, so `VIEW_REWARDS` is falsy: compare with the member rather than testing for
 * truth.
 */
export enum ClaimRewardsSteps {
  VIEW_REWARDS,
  BUNDLE_SELECT,
  ROOMMATE_SPLIT,
  MULTIPLE_ACCOUNTS,
}

export interface ClaimEscrowRewardsState {
  selectedSegmentId: 'AVAILABLE' | 'PAST';
  steps: ClaimRewardsSteps[];
  currentStep: number;
  accountRewardId: string | null;
  /** Null until the member changes the even split. */
  roommateSplit: { type: SplitType; form: PointSplitForm } | null;
  /** The accounts picked for residents who have several. */
  multipleAccounts: { residentId: string; zelkMemberId: string }[];
  /** Those who get points, once the split is settled. */
  accountRewardRecipients: PointSplitRecipient[];
  awardOptionRewardId: string | null;
  selectedBundleId: string | null;
  /** 0 for none. */
  starRating: number;
  feedbackComment: string | null;
}

const INITIAL: ClaimEscrowRewardsState = {
  selectedSegmentId: 'AVAILABLE',
  steps: [ClaimRewardsSteps.VIEW_REWARDS],
  currentStep: 0,
  accountRewardId: null,
  roommateSplit: null,
  multipleAccounts: [],
  accountRewardRecipients: [],
  awardOptionRewardId: null,
  selectedBundleId: null,
  starRating: 0,
  feedbackComment: null,
};

function useClaimState() {
  const dispatch = useAppDispatch();
  const [state, setState] = useState(INITIAL);
  // Updates from the current state, so two setters called in one handler both take effect instead
  // of the second undoing the first. The setters are new functions on each render and would rerun
  // an effect that depends on them.
  const setter =
    <Field extends keyof ClaimEscrowRewardsState>(field: Field) =>
    (value: ClaimEscrowRewardsState[Field]) =>
      setState((current) => ({ ...current, [field]: value }));
  return {
    ...state,
    setSelectedSegmentId: setter('selectedSegmentId'),
    setSteps: setter('steps'),
    setCurrentStep: setter('currentStep'),
    setAccountRewardId: setter('accountRewardId'),
    setRoommateSplit: setter('roommateSplit'),
    setMultipleAccounts: setter('multipleAccounts'),
    setAccountRewardRecipients: setter('accountRewardRecipients'),
    setAwardOptionRewardId: setter('awardOptionRewardId'),
    setSelectedBundleId: setter('selectedBundleId'),
    setStarRating: setter('starRating'),
    setFeedbackComment: setter('feedbackComment'),
    onRewardClick({ type, id }: { type: 'ACCOUNTS' | 'AWARD_OPTIONS'; id?: string }) {
      // Without an id nothing happens at all: no event is logged and the state stays as it was.
      if (!id) return;
      // What was claimed on this screen before the member left it is no reason to stop the next claim.
      forgetFinished(CLAIM);
      fsEvent('escrow_reward_selected', { type, rewardId: id });
      // Points keep the current steps, whereas an award option replaces them with the bundle
      // choice alone. Neither changes `currentStep`, which is 0 at the start.
      const picked =
        type === 'ACCOUNTS'
          ? { accountRewardId: id }
          : { awardOptionRewardId: id, steps: [ClaimRewardsSteps.BUNDLE_SELECT] };
      setState((current) => ({ ...current, ...picked }));
    },
    // Marks the escrow data as stale and resets every field, including the selected segment, which
    // goes back to 'AVAILABLE'.
    clearState() {
      dispatch(invalidateEscrow());
      setState(INITIAL);
    },
  };
}

const ClaimContext = createContext<ReturnType<typeof useClaimState> | undefined>(undefined);

/**
 * The state lives in the provider, so it is lost when that unmounts, and two providers would hold
 * separate claims.
 */
export const ClaimEscrowRewardsProvider = ({ children }: { children: ReactNode }) => (
  <ClaimContext value={useClaimState()}>{children}</ClaimContext>
);

export function useClaimEscrowRewards() {
  // The context's default is undefined, so a component outside the provider fails here with a
  // clear message rather than on its first field.
  const flow = use(ClaimContext);
  if (!flow) throw new Error('useClaimEscrowRewards needs a ClaimEscrowRewardsProvider');
  return flow;
}

/** A signed lease or a point deposit on another screen changes what there is to claim. */
export function useRefreshEscrowOnFocus() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  // Runs on mount and whenever focus changes, but only gaining focus invalidates; losing it does
  // nothing.
  useEffect(() => {
    if (isFocused) dispatch(invalidateEscrow());
  }, [dispatch, isFocused]);
}

export function useClaimLookUp(): LookUpOptions<AwardClaim | undefined> {
  const dispatch = useAppDispatch();
  const [findClaim] = useFindAwardClaimMutation();
  return {
    name: CLAIM,
    readAnswer: acceptAnyAnswer,
    // Asks for the claim by the attempt's own idempotency key, so other claims of the member don't
    // come into it.
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await findClaim(idempotencyKey).unwrap()),
    onAccepted() {
      // A deposit changes points, credits and cash that other screens show. Invalidating their
      // tags makes the queries in use refetch.
      const { LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS, ZELK_CASH } = ZelkApiSliceTags;
      dispatch(zelkApiSlice.util.invalidateTags([LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS, ZELK_CASH]));
      dispatch(invalidateEscrow());
    },
  };
}
