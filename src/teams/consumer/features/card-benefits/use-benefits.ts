import { type CardHolderBenefit, getCardHolderBenefitsDrillInScreenId } from '@core/features/zelk-card/benefits';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';

export const useBenefitScreen = (screenId = '') => useGetCmsJson<{ benefits?: CardHolderBenefit[] }>(screenId);

/** Authorized users get the alternate form, which leaves out what only the owner can use. */
export const drillInIdOf = (card?: ZelkCard) =>
  getCardHolderBenefitsDrillInScreenId(card?.cardProduct, card?.role !== 'OWNER');

/** All of a card's benefits, in the form that `QueryView` takes. */
export function useCardBenefits(cardId: string) {
  const card = useGetZelkCardQuery({ cardId });
  const content = useBenefitScreen(drillInIdOf(card.currentData));
  const isLoaded = card.currentData && !content.loading && !content.error;
  return {
    currentData: isLoaded ? (content.data?.benefits ?? []) : undefined,
    isError: card.isError || Boolean(content.error),
    isFetching: card.isFetching || content.loading,
    refetch: () => (card.isError ? card.refetch() : content.refetch()),
  };
}
