import type { OwnReview, PropertyReview, ReviewPage } from '@core/features/property-reviews/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { parseQuery } from '../town/query.ts';
import { ALDER_COURT, type Building, HARBOR_LANE } from './buildings.ts';
import { apiRoute } from './connection-routes.ts';
import { requireResident } from './homes.ts';

export interface StoredReview extends Pick<PropertyReview, 'id' | 'authorName' | 'rating' | 'text' | 'createdAt'> {
  propertyUuid: string;
  memberId?: string;
  /** Who liked and who flagged it. */
  like: string[];
  flag: string[];
}

const SEEDS: [Building, author: string, rating: number, daysAgo: number, likes: number, text: string][] = [
  [
    ALDER_COURT,
    'Priya S.',
    5,
    6,
    4,
    'My sink was fixed the same afternoon I reported it. The rooftop is the best part of my week.',
  ],
  [
    ALDER_COURT,
    'Marcus B.',
    4,
    19,
    7,
    'Quiet, bright, and close to everything. The package room gets crowded around the holidays.',
  ],
  [
    ALDER_COURT,
    'Walter B.',
    5,
    41,
    2,
    'Nine years here and I have no plans to leave. The front desk knows everyone by name.',
  ],
  [ALDER_COURT, 'Tessa L.', 3, 77, 5, 'Great apartment, but the elevator was out for a week and updates were slow.'],
  [ALDER_COURT, 'Noor H.', 4, 120, 1, 'Moving in was easy. Bring a fan if you face west.'],
  [ALDER_COURT, 'Jonah K.', 5, 203, 3, 'Got my whole deposit back without asking. I’d rent here again.'],
  [HARBOR_LANE, 'Hana S.', 4, 28, 2, 'Huge windows and a short walk to the lake. Street parking is tough.'],
];

const SUGGESTIONS = [
  'Maintenance is quick and friendly.',
  'I love the neighborhood, and everything I need is a short walk away.',
  'Communication could be better.',
];

/** Newest first. */
const reviews = piece('property-reviews', (world) =>
  SEEDS.map(
    ([building, authorName, rating, daysAgo, likes, text], index): StoredReview => ({
      id: `review-${index + 1}`,
      propertyUuid: building.uuid,
      authorName,
      rating,
      text,
      createdAt: new Date(world.now().getTime() - daysAgo * DAY_MS).toISOString(),
      like: Array.from({ length: likes }, (_, neighbor) => `neighbor-${neighbor}`),
      flag: [],
    }),
  ),
);

const view = ({ like, flag, memberId: authorId, ...review }: StoredReview, memberId: string): PropertyReview => ({
  ...review,
  isOwn: authorId === memberId,
  isLiked: like.includes(memberId),
  likeCount: like.length,
  isFlagged: flag.includes(memberId),
  flagCount: flag.length,
});

function reviewsOf(exchange: Exchange) {
  const { building } = requireResident(exchange);
  return reviews(exchange.world).filter(({ propertyUuid }) => propertyUuid === building.uuid);
}

function getReview(exchange: Exchange) {
  const review = reviewsOf(exchange).find(({ id }) => id === exchange.params.reviewId);
  if (!review) throw refuse({ status: 404, code: 'REVIEW_NOT_FOUND' });
  return review;
}

const ownReview = (exchange: Exchange) => reviewsOf(exchange).find(({ memberId }) => memberId === exchange.memberId);

function saveReview(exchange: Exchange, body: { rating: number; text: string }) {
  const { world, memberId, params } = exchange;
  const known = ownReview(exchange);
  if (known) return view(Object.assign(known, body), memberId);
  const member = members(world).find(({ id }) => id === memberId);
  const review: StoredReview = {
    ...body,
    id: `review-${reviews(world).length + 1}`,
    propertyUuid: params.propertyUuid ?? '',
    memberId,
    authorName: `${member?.firstName} ${member?.lastName.charAt(0)}.`,
    createdAt: world.now().toISOString(),
    like: [],
    flag: [],
  };
  reviews(world).unshift(review);
  return view(review, memberId);
}

const markRoute = (method: 'PUT' | 'DELETE', mark: 'like' | 'flag') =>
  apiRoute(method, `/reviews/:reviewId/${mark}`, (exchange) => {
    const review = getReview(exchange);
    const others = review[mark].filter((id) => id !== exchange.memberId);
    review[mark] = method === 'PUT' ? [...others, exchange.memberId] : others;
    return view(review, exchange.memberId);
  });

const pageQuery = z.strictObject({ page: z.coerce.number().int().min(0), size: z.coerce.number().int().min(1) });

export const reviewRoutes: Route[] = [
  apiRoute('GET', '/property/:propertyUuid/reviews', (exchange): ReviewPage => {
    const { page, size } = parseQuery(pageQuery, exchange.query);
    const all = reviewsOf(exchange);
    const stars = all.reduce((sum, { rating }) => sum + rating, 0);
    return {
      reviews: all.slice(page * size, (page + 1) * size).map((review) => view(review, exchange.memberId)),
      total: all.length,
      averageRating: all.length && Math.round((10 * stars) / all.length) / 10,
    };
  }),
  apiRoute(
    'GET',
    '/property/:propertyUuid/own-review',
    (exchange): OwnReview => ({ reviewId: ownReview(exchange)?.id, suggestions: SUGGESTIONS }),
  ),
  apiRoute(
    'PUT',
    '/property/:propertyUuid/own-review',
    saveReview,
    z.strictObject({ rating: z.int().min(1).max(5), text: z.string().max(250) }),
  ),
  apiRoute('GET', '/reviews/:reviewId', (exchange) => view(getReview(exchange), exchange.memberId)),
  markRoute('PUT', 'like'),
  markRoute('DELETE', 'like'),
  markRoute('PUT', 'flag'),
  markRoute('DELETE', 'flag'),
];
