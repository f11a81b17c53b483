import { WALLET_MULTIPLIERS_QUERY, type WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';

const ALASKA = 'ALASKA_VISA_SIGNATURE';

/** The newer record of this card counts, under the product's own name. */
function withNewest(items: WalletMultiplierListItem[]): WalletMultiplierListItem[] {
  const newest = items.find(({ cardProduct }) => cardProduct === `${ALASKA}_V2`);
  return items.map((item) =>
    newest && item.cardProduct === ALASKA ? { ...item, ...newest, cardProduct: ALASKA } : item,
  );
}

/** What every card product earns. */
export function useWalletMultipliers() {
  const { data, loading } = useContentQuery(WALLET_MULTIPLIERS_QUERY, { useCache: true });
  return { allWalletMultiplierListItems: withNewest(data?.allWalletMultiplierListItems ?? []), loading };
}
