import type { Point } from '@core/features/location/distance';
import type { OmnisearchMerchantResult } from '@core/features/placements/omnisearch-merchant';
import { wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { coverUrlOf, findMerchant, logoUrlOf, type Merchant, merchantsNear } from '../town/merchants.ts';
import { partnerRecordOf } from '../transfer-partners/content.ts';
import { PARTNERS, type Partner } from '../transfer-partners/partners.ts';
import { interpret } from './interpretation.ts';
import { milesBetween } from './merchant-offers.ts';
import type { Viewer } from './placement.ts';
import { RADIUS_KM, type RankingRequest, rankOffers } from './ranking.ts';

const searchBody = z.strictObject({
  query: z.string().min(1),
  location: z.strictObject({ lat: z.number().min(-90).max(90), lng: z.number().min(-180).max(180) }),
  pageSize: z.int().min(1).max(50),
  searchId: z.uuid().optional(),
});

function toResult(merchant: Merchant, from: Point): OmnisearchMerchantResult {
  const { id, name, category, specialty, neighborhood, latitude: lat, longitude: lng } = merchant;
  return {
    id,
    name,
    category,
    imageUrl: coverUrlOf(merchant, { width: 144, height: 144 }),
    description: merchant.description,
    extractiveSummary: merchant.blurb,
    deepLink: `zelkrewards://merchant/${id}`,
    location: { neighborhood, distanceMi: Number(milesBetween(from, merchant).toFixed(2)), lat, lng },
    resultData: {
      cuisine: specialty,
      rating: merchant.rating,
      priceRange: '$'.repeat(merchant.priceLevel),
      logo_url: logoUrlOf(merchant),
      cover_image_url: coverUrlOf(merchant),
    },
  };
}

/** The catalog lists these as travel merchants. They have no place. */
const toPartnerResult = (partner: Partner): OmnisearchMerchantResult => {
  const { id, name, shortDescription, loyaltyPartnerIcon } = partnerRecordOf(partner);
  const imageUrl = loyaltyPartnerIcon?.url;
  return {
    id,
    name,
    category: 'TRAVEL',
    imageUrl,
    extractiveSummary: shortDescription,
    deepLink: `zelkrewards://merchant/${id}`,
    resultData: { cuisine: 'Transfer partner', logo_url: imageUrl, cover_image_url: imageUrl },
  };
};

/** Names that the text begins to spell come first, then what a submitted search for it would list. */
export function omnisearch(viewer: Viewer, { query, location, pageSize }: z.infer<typeof searchBody>) {
  const from = { latitude: location.lat, longitude: location.lng };
  const words = wordsOf(query);
  const nearby = words.length > 0 ? merchantsNear(from, RADIUS_KM) : [];
  const isNamed = ({ name }: { name: string }) =>
    words.length > 0 && words.every((word) => wordsOf(name).some((own) => own.startsWith(word)));
  const byName = nearby.filter(isNamed);
  const partners = PARTNERS.filter(isNamed).map(toPartnerResult);

  const meaning = interpret({ query, coordinates: from, timeZone: 'America/New_York' }, viewer.world.now());
  const isUnderstood = meaning.recommendationModel || meaning.neighborhood || Object.keys(meaning.filters).length > 0;
  const offers = isUnderstood
    ? rankOffers(viewer, {
        recommendationModel: meaning.recommendationModel ?? 'ALL_BENEFITS',
        coordinates: meaning.coordinates ?? from,
        filters: meaning.filters as RankingRequest['filters'],
        limit: pageSize,
      })
    : [];
  const byMeaning = offers.flatMap(({ merchant }) => findMerchant(merchant?.zelkMerchantId ?? '') ?? []);

  const named = byName.map((merchant) => toResult(merchant, from));
  const others = byMeaning.filter((merchant) => !byName.includes(merchant)).map((merchant) => toResult(merchant, from));
  return {
    results: { merchants: [...named, ...partners, ...others].slice(0, pageSize) },
    searchLocationAnchor: { type: meaning.neighborhood ? 'NEIGHBORHOOD' : 'USER_LOCATION' },
  };
}

export const omnisearchRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/omnisearch',
    body: searchBody,
    handle: (exchange: Exchange<z.infer<typeof searchBody>>) => omnisearch(exchange, exchange.body),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/v1/vais-events',
    body: z.strictObject({
      eventType: z.literal('result-click'),
      searchId: z.uuid().optional(),
      merchantId: z.string(),
      position: z.int().min(0),
    }),
    handle: () => ({}),
  },
];
