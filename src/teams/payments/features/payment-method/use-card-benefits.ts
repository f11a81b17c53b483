import {
  ALL_CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY,
  CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY,
  type CardBenefitItem,
} from '@core/features/zelk-cash/content';
import type { ContentError } from '@core/services/content/content-client';
import { useContentQuery } from '@core/services/content/use-content-query';

export interface CardBenefit {
  iconName?: string;
  newIconName?: string;
  title: string;
  description: string;
  termsLink?: string | null;
}

export interface CardBenefits {
  /** Null while the card has none that is known. */
  benefits: CardBenefit[] | null;
  isLoading: boolean;
  error: ContentError | undefined;
}

const toBenefit = ({ icon, title, description, termsLink }: CardBenefitItem): CardBenefit => ({
  iconName: icon?.derizName,
  newIconName: icon?.derizName,
  title,
  description,
  termsLink,
});

export function useCmsCardBenefitsAtCheckout(cardProduct?: string): CardBenefits {
  const { data, loading, error } = useContentQuery(CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY, {
    variables: { cardProduct: cardProduct ?? '' },
    skip: !cardProduct,
  });
  const items = data?.cardProductCheckoutItem?.benefitItems;
  return { benefits: items?.map(toBenefit) ?? null, isLoading: loading, error };
}

/** The benefits of every card product, by product. */
export function useCmsCardBenefitsAtCheckoutMap({ skip = false }: { skip?: boolean } = {}) {
  const { data, loading: isLoading, error } = useContentQuery(ALL_CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY, { skip });
  const benefits: Record<string, CardBenefits> = Object.fromEntries(
    (data?.allCardProductCheckoutItems ?? []).map(({ cardProduct, benefitItems }) => [
      cardProduct,
      { benefits: benefitItems.map(toBenefit), isLoading, error },
    ]),
  );
  return { benefits, isLoading, error };
}
