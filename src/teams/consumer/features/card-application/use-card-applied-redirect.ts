import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { useGetOnboardingStepsQuery } from '@core/features/onboarding/requests';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { CommonActions, useNavigation } from '@react-navigation/native';
import type { Dispatch } from '@reduxjs/toolkit';
import { useDispatch } from 'react-redux';

const homeTab = (name: string) => ({ name: 'HomeTabs', state: { routes: [{ name }] } });

export const resetToWallet = () => CommonActions.reset({ index: 0, routes: [homeTab('WalletHome')] });

/** Where the card is offered: no more to whoever has applied for it. */
const OFFER_TAGS = ['cardAccountAttributes', ZelkApiSliceTags.SCREEN_PLACEMENTS] as const;

const NEW_CARD_TAGS = [
  ...OFFER_TAGS,
  'cards',
  'Wallet',
  // It may come with a hotel credit.
  ZelkApiSliceTags.LOYALTY_CREDITS,
] as const;

/** Reads again what a new card changes. */
export function refreshAfterNewCard(dispatch: Dispatch) {
  dispatch(zelkCardServicingApi.util.invalidateTags([...NEW_CARD_TAGS]));
  // Only the ID token says that the member is a cardholder, and knows the birth date that the application asked for. If
  // this fails, it is renewed when it expires.
  void tokenManager.refreshToken().catch(() => {});
}

/** Leaves the application for the home tabs, with the getting-started steps on top while any are open. */
export function useCardAppliedRedirect() {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const { data: onboarding } = useGetOnboardingStepsQuery();
  return () => {
    dispatch(zelkCardServicingApi.util.invalidateTags([...OFFER_TAGS]));
    const routes = [homeTab('CatalogHome'), ...(onboarding?.canShowPage ? [{ name: 'GettingStarted' }] : [])];
    navigation.dispatch(CommonActions.reset({ index: routes.length - 1, routes }));
  };
}
