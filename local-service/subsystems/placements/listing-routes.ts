import { wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { type InterpretationRequest, interpret } from './interpretation.ts';
import { placementsOf } from './screens.ts';

const timeZone = z.string().refine((zone) => {
  try {
    return Boolean(new Intl.DateTimeFormat('en-US', { timeZone: zone }));
  } catch {
    return false;
  }
}, 'Unknown time zone');

const category = z.enum(['DINING', 'FITNESS', 'EXPERIENCES']);
const query = z.string().trim().min(1).max(200);

const interpretationRoute = (path: string): Route => ({
  host: 'api',
  method: 'POST',
  path,
  body: z.strictObject({
    query,
    category: category.optional(),
    coordinates: z.strictObject({ latitude: z.number(), longitude: z.number() }).optional(),
    timeZone,
  }),
  handle: ({ body, world }: Exchange<InterpretationRequest>) => interpret(body, world.now()),
});

const headlineBody = z.strictObject({ category, neighborhood: z.string().optional(), timeZone });

// A listing holds cafés and steakhouses at any hour, so its headline names no meal.
const HEADLINES: Partial<Record<string, string>> = { FITNESS: 'Get moving', EXPERIENCES: 'Things to do' };

function headline({ body }: Exchange<z.infer<typeof headlineBody>>) {
  const where = body.neighborhood ? `in ${body.neighborhood}` : 'nearby';
  return { headline: `${HEADLINES[body.category] ?? 'Good places to eat'} ${where}` };
}

/** About as long as the room that the app keeps for it. The amenities that the search asks about come first. */
function summarize({ blurb, neighborhood, rating, reviewCount, amenities }: Merchant, search: string) {
  const asked = wordsOf(search);
  const isAsked = (amenity: string) => Number(wordsOf(amenity).some((word) => asked.includes(word)));
  const highlights = [...amenities].sort((a, b) => isAsked(b) - isAsked(a)).slice(0, 4);
  return {
    header: `${blurb}, in ${neighborhood}`,
    bullets: [`Rated ${rating.toFixed(1)} by ${reviewCount.toLocaleString('en-US')} neighbors`, highlights.join(' · ')],
  };
}

export const listingRoutes: Route[] = [
  interpretationRoute('/interpretation/search'),
  interpretationRoute('/omnisearch/interpretation/search'),
  { host: 'api', method: 'POST', path: '/ai/headline', body: headlineBody, handle: headline },
  {
    host: 'api',
    method: 'POST',
    path: '/ai/merchant-summaries',
    body: z.strictObject({ merchantIds: z.array(z.string()).max(20), query }),
    handle({ body }: Exchange<{ merchantIds: string[]; query: string }>) {
      const merchants = body.merchantIds.flatMap((id) => findMerchant(id) ?? []);
      return { summaries: Object.fromEntries(merchants.map((one) => [one.id, summarize(one, body.query)])) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/sdui/screens',
    body: z.strictObject({ screenId: z.string() }),
    handle: (exchange: Exchange<{ screenId: string }>) => ({
      placements: placementsOf(exchange.body.screenId, exchange),
    }),
  },
];
