import { EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT } from '@core/services/content/fragments/editorial-highlight-text';
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from '@core/services/content/fragments/editorial-text';
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';

/** Suggested numbers of points. */
export interface PointsOption {
  min: number;
  mid: number;
  max: number;
}

interface Banner {
  id: string;
  _modelApiKey: string;
}

/** The words of the rent-credit offer; a condominium has its own. */
export interface RentCreditContent {
  title?: string;
  description?: string;
  infoSheet?: unknown;
  availableCreditPreText?: string;
  condoTitle?: string;
  condoDescription?: string;
  condoInfoSheet?: unknown;
  condoAvailableCreditPreText?: string;
  termsConditions?: unknown[];
  offerType?: string;
  offerBonusType?: string;
  offerMultiplier?: number;
  offerId?: string;
  offerPointCap?: number;
  offerBanner?: Banner;
  targetedOfferBanner?: Banner;
  targetedOfferDescription?: string;
  options?: PointsOption[];
}

const BANNER = '... on PromotionalBannerRecord { id _modelApiKey }';

export const RENT_CREDIT_QUERY = graphql<{ rentCredit?: RentCreditContent | null }>(`
  query RentCredit {
    rentCredit {
      title
      description
      infoSheet { ${SHEET_FRAGMENT} }
      availableCreditPreText
      condoTitle
      condoDescription
      condoInfoSheet { ${SHEET_FRAGMENT} }
      condoAvailableCreditPreText
      termsConditions {
        ${EDITORIAL_TEXT_RECORD_FRAGMENT}
        ${EDITORIAL_HIGHLIGHT_TEXT_FRAGMENT}
      }
      offerType
      offerBonusType
      offerMultiplier
      offerId
      offerPointCap
      offerBanner { ${BANNER} }
      targetedOfferBanner { ${BANNER} }
      targetedOfferDescription
      options { min mid max }
    }
  }
`);
