import { useGetCardAccountAttributesQuery } from './requests';

/** Whether the card service wants the program's card offered at this place. */
export function useShouldShowUpsell(placement: string): boolean {
  const { data } = useGetCardAccountAttributesQuery();
  return data?.upsellPlacements?.includes(placement) ?? false;
}
