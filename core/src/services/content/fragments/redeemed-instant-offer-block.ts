import { ICON_RECORD } from './icon';
import { ROUTE_FRAGMENT } from './route';

export const REDEEMED_INSTANT_OFFER_BLOCK_RECORD = `
  ... on RedeemedInstantOfferBlockRecord {
    _modelApiKey
    id
    iconLink { ${ICON_RECORD} }
    ctaText
    redemptionType
    description
    instantOfferId
    cta { ${ROUTE_FRAGMENT} }
  }
`;
