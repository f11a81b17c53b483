import { graphql } from '@core/services/content/graphql';

export const ZELK_CASH_INELIGIBILITY_MESSAGE_BY_CODE_AND_USECASE_QUERY = graphql<{
  zelkCashIneligibility?: { message?: string | null } | null;
}>(`
  query ZelkCashIneligibilityMessage($code: String!, $useCase: String!) {
    zelkCashIneligibility(filter: { code: { eq: $code }, useCase: { eq: $useCase } }) {
      message
    }
  }
`);

export const OON_RENT_ZELK_CASH_DESCRIPTION_QUERY = graphql<{
  oonRentZelkCashDescription?: { oonRentZelkCashDescription?: string | null } | null;
}>(`
  query OonRentZelkCashDescription {
    oonRentZelkCashDescription {
      oonRentZelkCashDescription
    }
  }
`);

export interface ZelkCashEarnItem {
  name: string;
  description: string;
  icon: string;
  cardProduct?: string | null;
  cardholdersOnly?: boolean | null;
}

export const ZELK_CASH_EARN_ITEMS_QUERY = graphql<{
  earnZelkCash?: { title: string; items: ZelkCashEarnItem[] } | null;
}>(`
  query ZelkCashEarnItems {
    earnZelkCash {
      title
      items {
        name
        description
        icon
        cardProduct
        cardholdersOnly
      }
    }
  }
`);

/** What a card earns, as the content team lists it. The lists are free-form. */
export interface WalletMultiplierListItem {
  uuid: string;
  cardBrand: string;
  cardProduct: string;
  items: unknown;
  baseItems: unknown;
  onboardingBanner: unknown;
  title: string;
  description: string;
  footer: string;
  postAcceptanceBenefits: unknown;
}

export const WALLET_MULTIPLIERS_QUERY = graphql<{ allWalletMultiplierListItems: WalletMultiplierListItem[] }>(`
  query WalletMultipliers($cardProduct: String) {
    allWalletMultiplierListItems(filter: { cardProduct: { eq: $cardProduct } }) {
      uuid
      cardBrand
      cardProduct
      items
      baseItems
      onboardingBanner
      title
      description
      footer
      postAcceptanceBenefits
    }
  }
`);

export interface CardBenefitItem {
  icon?: { derizName: string } | null;
  title: string;
  description: string;
  termsLink?: string | null;
}

const BENEFIT_ITEMS = `
  benefitItems {
    icon {
      derizName
    }
    title
    description
    termsLink
  }
`;

export const CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY = graphql<{
  cardProductCheckoutItem?: { benefitItems: CardBenefitItem[] } | null;
}>(`
  query CardProductBenefitsAtCheckout($cardProduct: String!) {
    cardProductCheckoutItem(filter: { cardProduct: { eq: $cardProduct } }) {
      ${BENEFIT_ITEMS}
    }
  }
`);

export const ALL_CARD_PRODUCTS_BENEFITS_CHECKOUT_QUERY = graphql<{
  allCardProductCheckoutItems: { cardProduct: string; benefitItems: CardBenefitItem[] }[];
}>(`
  query AllCardProductBenefitsAtCheckout {
    allCardProductCheckoutItems {
      cardProduct
      ${BENEFIT_ITEMS}
    }
  }
`);
