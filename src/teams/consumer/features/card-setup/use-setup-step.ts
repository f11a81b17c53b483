import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useCompleteUserActionMutation, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { UserActionType } from '@core/features/zelk-card/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useNavigationGoBack, useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { StackActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';

/** The set-up series in order. It starts at `ChangePinScreen`, opened with `isOnboarding`. */
export const SETUP_STEPS = [
  { route: 'ChangePinScreen', actionType: UserActionType.SETUP_PIN },
  { route: 'ConfirmBankAccountScreen', actionType: UserActionType.CONFIGURE_BANK_ACCOUNT },
  { route: 'AuthorizedUsersScreen', actionType: UserActionType.ADD_AUTHORIZED_USER },
  { route: 'KnotLinkCardScreen', actionType: UserActionType.KNOT_LINK_CARD },
  { route: 'BonusRewardsScreen', actionType: undefined },
] as const;

export type SetupRoute = (typeof SETUP_STEPS)[number]['route'];

/** Their action is recorded outside onboarding too. */
const ALWAYS_RECORDED: SetupRoute[] = ['ConfirmBankAccountScreen', 'KnotLinkCardScreen'];

export function useOnboardingNavigation() {
  const { navigation } = useZelkNavigation();
  const leave = useNavigationGoBack();
  const params = useRouteParams<'ChangePinScreen'>();
  return {
    /** Each step takes the place of the one before, so the last one returns to where the series was opened. */
    navigateToNextStep({ currentRoute }: { currentRoute: SetupRoute }) {
      const steps = params?.steps ?? SETUP_STEPS.map(({ route }) => route);
      const next = steps[steps.indexOf(currentRoute) + 1];
      if (next) navigation.dispatch(StackActions.replace(next, { ...params, isOnboarding: true }));
      else leave();
    },
  };
}

/** For a screen that is both a step of the series and a screen of its own. */
export function useSetupStep(currentRoute: SetupRoute) {
  const dispatch = useDispatch();
  const leave = useNavigationGoBack();
  const showReceipt = useReceipt();
  const { navigateToNextStep } = useOnboardingNavigation();
  const { zelkCards, zelkOwnerCard, loadingWallet, walletError, isIncomplete, refetchZelkWallet } = useWallet();
  const [completeUserAction, { isLoading: isFinishing }] = useCompleteUserActionMutation();
  const params = useRouteParams<'ChangePinScreen'>();
  const hasFinished = useRef(false);
  const [refusal, setRefusal] = useState<string>();
  const cardId = params?.cardId ?? zelkOwnerCard?.uuid;
  const isOnboarding = params?.isOnboarding === true;

  function moveOn() {
    if (!isOnboarding) dispatch(zelkCardServicingApi.util.invalidateTags(['userActions']));
    showReceipt(undefined, () => (isOnboarding ? navigateToNextStep({ currentRoute }) : leave()));
  }

  return {
    cardId,
    isOnboarding,
    isFinishing,
    /** Why the last `finish` held the member up. */
    refusal,
    isLoadingCard: !cardId && loadingWallet,
    walletError,
    mayHaveCard: isIncomplete,
    reloadWallet: refetchZelkWallet,
    cardProduct: (zelkCards.find(({ uuid }) => uuid === cardId) ?? zelkOwnerCard)?.cardProduct,
    /** Moves on without recording the step. */
    skip: moveOn,
    /**
     * A failure to record the step holds the member up only if something they want done depends on it. `failure` then says
     * what wasn't done.
     */
    async finish(failure?: string) {
      if (hasFinished.current) return;
      hasFinished.current = true;
      const actionType = SETUP_STEPS.find(({ route }) => route === currentRoute)?.actionType;
      if (cardId && actionType && (isOnboarding || ALWAYS_RECORDED.includes(currentRoute))) {
        const { error } = await completeUserAction({ cardId, actionType });
        if (error && failure) {
          hasFinished.current = false;
          const reason = getErrorMessage(error, failure);
          setRefusal(reason);
          return showErrorBanner(reason);
        }
      }
      moveOn();
    },
  };
}

export type SetupStep = ReturnType<typeof useSetupStep>;
