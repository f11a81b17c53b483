import type { CardProductList } from '@core/features/zelk-card/types';
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { cardArtUrl, DESIGNS } from './art.ts';

/** From the lowest edition to the highest. */
export const EDITIONS: Record<
  CardProduct,
  { name: string; annualFeeCents: number; welcomePoints: number; minIncome: number }
> = {
  SAPREL: { name: 'Blue', annualFeeCents: 0, welcomePoints: 5000, minIncome: 15_000 },
  TOLVO: { name: 'Vantor', annualFeeCents: 95_00, welcomePoints: 20_000, minIncome: 40_000 },
  ELBRIN: { name: 'Morvane', annualFeeCents: 495_00, welcomePoints: 50_000, minIncome: 90_000 },
};

export const CARD_PRODUCTS = Object.keys(EDITIONS) as CardProduct[];

export const OFFER_TERMS_URL = '/terms/zelk-card-offer-terms';
export const REWARDS_TERMS_URL = '/terms/rewards-and-benefits';

const authorizedUserDetails = (cardProduct: CardProduct) => ({
  benefits: [
    { disclosureTitle: 'Rewards terms', disclosureLink: REWARDS_TERMS_URL },
    ...(cardProduct === 'ELBRIN' ? [{ disclosureTitle: 'Lounge terms', disclosureLink: OFFER_TERMS_URL }] : []),
  ],
  feeDisclosureTitle: 'Rates and fees',
  feeDisclosureLink: '/cardholder-agreement',
});

export const productList = (): CardProductList => ({
  products: CARD_PRODUCTS.map((cardProduct) => ({
    cardProduct,
    authorizedUserDetails: authorizedUserDetails(cardProduct),
    designs: DESIGNS[cardProduct].map((cardDesign) => ({
      cardDesign,
      cardImageUrl: cardArtUrl(cardProduct, cardDesign),
      designName: cardDesign === 'MIRROR' ? 'Mirror finish' : 'Matte finish',
      designOptionsDetails:
        cardDesign === 'MIRROR' ? 'Polished metal that catches the light.' : 'A soft, understated finish.',
      selectorImageUrl: cardArtUrl(cardProduct, cardDesign),
      selectorSubText: 'Included',
      isAvailable: true,
    })),
  })),
});
