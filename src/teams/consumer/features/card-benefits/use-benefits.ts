import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import {
  type CardHolderBenefit,
  getCardHolderBenefitsDrillInScreenId,
  withCredits,
} from '@core/features/zelk-card/benefits';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { useGetBenefitCreditsQuery } from './requests';

/** The benefits of one content screen. Without their credits, the texts leave the amounts out. */
export function useBenefitScreen(cardId: string, screenId = '') {
  const content = useGetCmsJson<{ benefits?: CardHolderBenefit[] }>(screenId);
  const credits = useGetBenefitCreditsQuery({ cardId }, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const isLoading = content.loading || credits.isLoading;
  return {
    benefits:
      isLoading || content.error ? undefined : withCredits(content.data?.benefits ?? [], credits.currentData ?? []),
    isLoading,
    error: content.error,
    refetch: content.refetch,
  };
}

/** Authorized users get the alternate form, which leaves out what only the owner can use. */
export const drillInIdOf = (card?: ZelkCard) =>
  getCardHolderBenefitsDrillInScreenId(card?.cardProduct, card && isAuthorizedUsersCard(card));

/** All of a card's benefits, in the form that `QueryView` takes. */
export function useCardBenefits(cardId: string) {
  const card = useGetZelkCardQuery({ cardId });
  const content = useBenefitScreen(cardId, drillInIdOf(card.currentData));
  return {
    currentData: card.currentData && content.benefits,
    isError: card.isError || Boolean(content.error),
    error: card.error ?? content.error,
    isFetching: card.isFetching || content.isLoading,
    refetch: () => (card.isError ? card.refetch() : content.refetch()),
  };
}
