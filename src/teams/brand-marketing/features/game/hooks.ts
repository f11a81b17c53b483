import { useTask } from '@app/shared/tasks/use-task';
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import type { SundrelGameDetail } from '@core/features/game/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { Icon } from '@kit/icons/Icon';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { showToast } from '@kit/toasts/show-toast';
import { createElement, useState } from 'react';
import { sundrelApi, useGetAllStaticContentQuery } from './requests';
import { getMedia, getSkipTarget } from './rules';
import { useGamePosition } from './state';
import { useViewMode } from './view-mode';

/** The game's texts. Without them each screen has its own. */
export function useSundrelContent(gameId: string) {
  const { data: content, isLoading, error } = useGetAllStaticContentQuery({ gameId });
  return { content, isLoading, error };
}

/** Moves the reveal on; nothing where there is nothing to skip. */
export function useRevealToolbarSkip(): (() => void) | undefined {
  const viewMode = useViewMode();
  const { goTo, ...position } = useGamePosition();
  const target = getSkipTarget({ ...position, viewMode });
  return target && (() => goTo(target));
}

/** False without motion and for a round without a clip: its responses are there at once, and a button goes on. */
export function useHasRevealClip({ media, rounds }: SundrelGameDetail): boolean {
  const { roundIndex } = useGamePosition();
  const isMotionReduced = useReducedMotion();
  const roundId = rounds[roundIndex]?.id;
  return !isMotionReduced && roundId !== undefined && getMedia(media, roundId) !== undefined;
}

/** Adds the prizes of a game to the member's balances. The service gives them once, however often they are claimed. */
export function useSundrelClaimPrize(id: string, onSuccess?: () => void) {
  const dispatch = useAppDispatch();
  const { claimPrizes, getSundrelDetail } = sundrelApi.endpoints;
  const refetchGame = () => dispatch(getSundrelDetail.initiate({ id }, { forceRefetch: true, subscribe: false }));
  // Until the game record has been read again, the button would offer the claim once more.
  const claiming = useTask();
  const [refusal, setRefusal] = useState<string>();
  const { submit } = useSubmission({
    name: `sundrel-prize:${id}`,
    send: (claim: { id: string }, { headers }) =>
      dispatch(claimPrizes.initiate({ ...claim, body: {}, headers }, { track: false })).unwrap(),
    readAnswer: acceptAnyAnswer,
    resends: 1,
    hasOwnUnknownMessage: true,
    onAccepted: () => void dispatch(zelkApiSlice.util.invalidateTags(REWARD_BALANCE_TAGS)),
  });

  async function claim() {
    setRefusal(undefined);
    const outcome = await submit({ id });
    const { kind } = outcome;
    if (kind === 'busy' || kind === 'stopped') return;
    // The game record knows whether the claim arrived, also after a lost response or one that states no outcome.
    const { isSuccess, data } = await refetchGame();
    if (isSuccess ? data.userSession?.isPrizeClaimed : kind === 'accepted') {
      onSuccess?.();
      return;
    }
    const title = getErrorMessage('error' in outcome && outcome.error, 'Failed to claim prize. Please try again.');
    setRefusal(title);
    showToast({
      type: 'negative',
      icon: createElement(Icon, { token: 'warning-circle-bold', color: 'visual/accent/accent-error' }),
      title,
    });
  }

  return { handleClaimPrize: () => claiming.run(claim), isClaimLoading: claiming.isRunning, claimError: refusal };
}
