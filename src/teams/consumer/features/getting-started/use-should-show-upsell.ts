import {
  type CardAccountAttributes,
  useCardAccountAttributesQuery,
} from '@app/teams/platform/features/home-tabs/requests';

/** Whether the card service wants the program's card offered at this place. */
export function useShouldShowUpsell(placement: string): boolean {
  const { data } = useCardAccountAttributesQuery();
  const attributes: (CardAccountAttributes & { upsellPlacements?: string[] }) | undefined = data;
  return attributes?.upsellPlacements?.includes(placement) ?? false;
}
