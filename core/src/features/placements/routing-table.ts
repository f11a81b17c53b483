import type { PlxRouteEntry, PlxRoutingTable } from './routing';

const merchantPage: PlxRouteEntry = { main: { mobile: 'MAP_PDP' } };
const merchantWithConcierge: PlxRouteEntry = { ...merchantPage, chin: { mobile: 'CONCIERGE' } };
/** An experience is booked on its own page, not on its venue's. */
const item: PlxRouteEntry = {
  ...merchantWithConcierge,
  valueTypeOverrides: {
    EXPERIENCES: { main: { mobile: 'CURRENT_PLX' } },
    EXCLUSIVE_EXPERIENCE: { main: { mobile: 'CURRENT_PLX' } },
  },
};

const FIELDS = ['merchant.zelkMerchantId', 'merchant.zelkMerchantName', 'merchant.neighborhood'];

const place = { routing: { MERCHANT: merchantPage } };
const experience = { routing: { ITEM: item } };

/** Where a card leads, by its offer's category and what it stands for. Anything else follows the offer's own link. */
export const PLX_ROUTING_TABLE: PlxRoutingTable = {
  categoryRouting: {
    DINING: {
      routing: { MERCHANT: merchantWithConcierge, ITEM: item },
      conciergePayload: [
        {
          variant: 'MERCHANT',
          when: { field: 'categoryDetails.bookingUrl', exists: true },
          fields: FIELDS,
          prompts: ['Book a table for two', 'Is there a table tomorrow?', 'What do I earn here?'],
        },
        { variant: 'MERCHANT', default: true, fields: FIELDS, prompts: ['When is it open?', 'What do I earn here?'] },
      ],
    },
    FITNESS: {
      routing: { MERCHANT: merchantWithConcierge, ITEM: item },
      conciergePayload: [
        {
          variant: 'MERCHANT',
          default: true,
          fields: FIELDS,
          prompts: ['Find me a class', 'What do I earn here?'],
        },
      ],
    },
    EXPERIENCES: experience,
    COMEDY: experience,
    PHARMACY: place,
    SHOPPING: place,
    TRANSPORTATION: place,
    TRAVEL: place,
    HOME: place,
    RIDESHARE: place,
  },
};
