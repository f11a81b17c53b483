import { refuse } from '../../kit/answer.ts';
import { motifUrl } from '../pictures/catalog.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';

const CLUBS_WITHOUT_SPA = ['equinox-riverside', 'equinox-printworks'];

/** What the fitness service adds to a club's location record. */
export function clubDetailsOf({ id, amenities, neighborhood, city }: Merchant) {
  const hasSpa = !CLUBS_WITHOUT_SPA.includes(id);
  return {
    region: `${neighborhood}, ${city}`,
    amenities: [...(amenities.includes('Pool') ? ['Pool'] : []), ...(hasSpa ? ['Spa'] : []), 'Weights', 'Cardio'],
    ...(hasSpa && {
      customFields: {
        spaLocationId: `spa-${id}`,
        spaImageUrl: motifUrl('fitness/spa', id, { width: 900, height: 400 }),
      },
    }),
  };
}

/** A club's id at the partner is its merchant id. */
export function requireClub(facilityId: string | undefined): Merchant {
  const club = findMerchant(facilityId ?? '');
  if (club?.brand !== 'equinox') throw refuse({ status: 404, code: 'CLUB_NOT_FOUND' });
  return club;
}
