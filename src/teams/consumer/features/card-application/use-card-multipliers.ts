import { WALLET_MULTIPLIERS_QUERY, type WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';

interface EarningCard {
  cardProduct?: string;
  thirdPartyCardType?: string | null;
  uuid?: string;
  brand?: string;
}

function productKeyOf({ cardProduct, thirdPartyCardType = 'CREDIT_CARD' }: EarningCard) {
  const isThirdPartyCredit = cardProduct === 'THIRD_PARTY_CARD' && thirdPartyCardType === 'CREDIT_CARD';
  return isThirdPartyCredit ? 'THIRD_PARTY_CARD_CREDIT' : cardProduct;
}

/** The product under which the content service lists what a card earns. */
export const multiplierKeyOf = (card: EarningCard) =>
  card.cardProduct === 'ALASKA_VISA_SIGNATURE' ? 'ALASKA_VISA_SIGNATURE_V2' : productKeyOf(card);

/** Of the entries for its product: the one for this very card, else the one for its network, else the general one. */
const entryOf = (entries: WalletMultiplierListItem[], card: EarningCard): WalletMultiplierListItem | undefined =>
  entries.find(({ uuid }) => card.uuid && uuid === card.uuid) ??
  entries.find(({ cardBrand }) => card.brand && cardBrand === card.brand) ??
  entries.find(({ uuid, cardBrand }) => !uuid && !cardBrand);

/** What a card earns, chosen from `useWalletMultipliers`. */
export const findMultipliers = (entries: readonly WalletMultiplierListItem[], card: EarningCard) =>
  entryOf(
    entries.filter(({ cardProduct }) => cardProduct === productKeyOf(card)),
    card,
  );

/** What one card earns. */
export function useCardMultipliers(card: EarningCard) {
  const cardProduct = multiplierKeyOf(card);
  const { data, loading } = useContentQuery(WALLET_MULTIPLIERS_QUERY, {
    variables: { cardProduct },
    skip: !cardProduct,
    useCache: true,
  });
  const {
    items,
    baseItems,
    onboardingBanner,
    title,
    description,
    footer,
    postAcceptanceBenefits,
  }: Partial<WalletMultiplierListItem> = entryOf(data?.allWalletMultiplierListItems ?? [], card) ?? {};
  return {
    multipliers: items,
    baseMultipliers: baseItems,
    onboardingBanner,
    title,
    description,
    footer,
    postAcceptanceBenefits,
    loading,
  };
}
