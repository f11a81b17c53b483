import type { ConciergeMessageCard } from '@core/features/concierge/types';
import type { Point } from '@core/features/location/distance';
import { distanceKm } from '../town/geo.ts';
import { coverUrlOf, type Merchant } from '../town/merchants.ts';

const KM_PER_MILE = 1.609;

export const appLink = (path: string) => `zelkrewards://${path}`;

export const milesBetween = (a: Point, b: Point) => `${Math.max(0.1, distanceKm(a, b) / KM_PER_MILE).toFixed(1)} mi`;

/** A card that opens a screen of the app. */
export const screenCard = (
  card: Omit<ConciergeMessageCard, 'id' | 'action'>,
  label: string,
  path: string,
): ConciergeMessageCard => ({ id: `${path} ${card.title}`, ...card, action: { label, url: appLink(path) } });

export const merchantCard = (merchant: Merchant, from?: Point) =>
  screenCard(
    {
      title: merchant.name,
      subtitle: [merchant.specialty, '$'.repeat(merchant.priceLevel), from && milesBetween(from, merchant)]
        .filter(Boolean)
        .join(' · '),
      highlight: merchant.benefits[0]?.title,
      imageUrl: coverUrlOf(merchant, { width: 600, height: 280 }),
    },
    merchant.bookingProvider ? 'Book a table' : 'View details',
    `merchant/${merchant.id}`,
  );
