import { SHARE_ORIGIN } from '@core/services/navigation/link-settings';
import { PROD_DOMAIN } from './redirect-uris';

export const loyaltyIds = {
  ZELK_TRAVEL: 'zelk-travel-portal',
  AWAYZ: 'awayz',
  AADVANTAGE: '0061',
  AEROPLAN: '0062',
  SKYWARDS: '4616',
  FLYING_BLUE: '5011',
  HAWAIIAN: '2053',
  TURKISH: '2362',
  VIRGIN: '5010',
  UNITED: '5003',
  ALASKA: '5001',
  TAP: '3253',
} as const;

export const loyaltyIdNameMapping: Partial<Record<string, string>> = {
  [loyaltyIds.AADVANTAGE]: 'American Airlines AAdvantage®',
  [loyaltyIds.AEROPLAN]: 'Air Canada Aeroplan',
  [loyaltyIds.SKYWARDS]: 'Emirates Skywards®',
  [loyaltyIds.FLYING_BLUE]: 'Air France/KLM Flying Blue',
  [loyaltyIds.HAWAIIAN]: 'Hawaiian Airlines HawaiianMiles',
  [loyaltyIds.TURKISH]: 'Turkish Airlines Miles&Smiles',
  [loyaltyIds.VIRGIN]: 'Virgin Atlantic Flying Club',
  [loyaltyIds.UNITED]: 'United MileagePlus',
  [loyaltyIds.ALASKA]: 'Alaska Airlines',
};

export const transferPartnerLpIds = { ACCOR: '2598' } as const;
export const linkablePartnerIds = { lyft: 'lyft', zelkCollection: 'zelk-collection' } as const;
export const linkedPartnerIds = { amazon: 'AMAZON', shoprunner: 'SHOPRUNNER', soulcycle: 'SoulCycle-001' } as const;

export const LOW_INVENTORY_THRESHOLD = 5;
export const MAX_POINT_CAP = 100_000;
export const VELLORA_OFFER_SLUG_PREFIX = `${SHARE_ORIGIN}rewards/vellora/offer/`;
export const GAME_SLUG_PREFIX = `${PROD_DOMAIN}/games/`;
