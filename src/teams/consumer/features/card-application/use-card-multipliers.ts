import { WALLET_MULTIPLIERS_QUERY, type WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';

interface EarningCard {
  cardProduct?: string;
  thirdPartyCardType?: string | null;
  uuid?: string;
  brand?: string;
}

export function multiplierKeyOf({ cardProduct, thirdPartyCardType = 'CREDIT_CARD' }: EarningCard) {
  if (cardProduct === 'ALASKA_VISA_SIGNATURE') return 'ALASKA_VISA_SIGNATURE_V2';
  const isThirdPartyCredit = cardProduct === 'THIRD_PARTY_CARD' && thirdPartyCardType === 'CREDIT_CARD';
  return isThirdPartyCredit ? 'THIRD_PARTY_CARD_CREDIT' : cardProduct;
}

const entryOf = (entries: WalletMultiplierListItem[], card: EarningCard): Partial<WalletMultiplierListItem> =>
  entries.find(({ uuid }) => card.uuid && uuid === card.uuid) ??
  entries.find(({ cardBrand }) => card.brand && cardBrand === card.brand) ??
  entries.find(({ uuid, cardBrand }) => !uuid && !cardBrand) ??
  {};

/** What one card earns. */
export function useCardMultipliers(card: EarningCard) {
  const cardProduct = multiplierKeyOf(card);
  const { data, loading } = useContentQuery(WALLET_MULTIPLIERS_QUERY, {
    variables: { cardProduct },
    skip: !cardProduct,
    useCache: true,
  });
  const { items, baseItems, onboardingBanner, title, description, footer, postAcceptanceBenefits } = entryOf(
    data?.allWalletMultiplierListItems ?? [],
    card,
  );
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
