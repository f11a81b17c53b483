import { BARRYS_ID, BFT_ID, PURE_BARRE_ID, Y6_ID } from '@core/features/fitness/brands';
import { DEFAULT_INSTRUCTOR_IMAGE } from '@core/features/fitness/constants';
import { getCategoryLabel } from '@core/features/fitness/texts';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import type { FitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { type PlxOffer, ZelkCategory } from '@core/features/placements/types';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';
import { kmToMiles } from '@core/services/utilities/distance';

export interface FitnessStudio {
  zelkLocationId: string;
  locationName: string;
  locationAddress: string;
  locationCity: string;
  locationStateCode: string;
  locationTz: string;
  distanceInKm: number;
  merchantCatalogId?: string;
  brand: string;
  isFavorite: boolean;
  imageUrl?: string;
  classes: FitnessClassRecord[];
}

const toStudio = (row: FitnessClassRecord): FitnessStudio => ({
  zelkLocationId: row.zelkLocationId ?? '',
  locationName: row.locationName || row.brand,
  locationAddress: row.locationAddress || '',
  locationCity: row.locationCity || '',
  locationStateCode: row.locationStateCode || '',
  locationTz: row.locationTimezone || row.locationTz || EASTERN_TIMEZONE,
  distanceInKm: row.distanceInKm || 0,
  merchantCatalogId: row.merchantCatalogId,
  brand: row.brand,
  isFavorite: row.locationIsFavorite ?? false,
  imageUrl: row.locationImageUrl,
  classes: [],
});

/** The studios of the classes, nearest first, each with its classes in the order given. */
export function groupFitnessClassesByStudio(rows: readonly FitnessClassRecord[]): FitnessStudio[] {
  const studios = new Map<string | undefined, FitnessStudio>();
  for (const row of rows) {
    const studio = studios.get(row.zelkLocationId) ?? toStudio(row);
    studio.classes.push(row);
    studios.set(row.zelkLocationId, studio);
  }
  return [...studios.values()].sort((a, b) => a.distanceInKm - b.distanceInKm);
}

const ZELK_ONLY_BRANDS = [Y6_ID, PURE_BARRE_ID, BFT_ID];

/** What a booking at the studio earns. */
function getEarnTitle({ brand, classes }: FitnessStudio, partner?: FitnessPartner): string | undefined {
  const hasBadge = partner?.coverBadgeText && !(brand === BARRYS_ID && classes[0]?.hasAddOn === false);
  if (hasBadge) return partner.coverBadgeText;
  return partner?.loyaltyMultiplier ? `+${partner.loyaltyMultiplier}X Zelk Points` : undefined;
}

/** The studio as the marketplace's cards and the concierge take it. */
export function formatStudioToOffer(
  studio: FitnessStudio,
  partner: FitnessPartner | undefined,
  { isVelloraUI }: { isVelloraUI: boolean },
): PlxOffer {
  const { locationName, locationAddress, locationCity, distanceInKm, classes } = studio;
  const categoryId = classes[0]?.categoryId;
  const coverImageUrl = partner?.heroImage || partner?.instructorFallbackImage || DEFAULT_INSTRUCTOR_IMAGE;
  const earnTitle = getEarnTitle(studio, partner);
  return {
    zelkCategory: ZelkCategory.FITNESS,
    campaignId: `fitness-studio-${studio.zelkLocationId}`,
    isVelloraOffer: isVelloraUI && classes.some(({ availability }) => availability?.velloraClass),
    merchant: {
      zelkMerchantId: studio.merchantCatalogId || studio.zelkLocationId,
      zelkMerchantName: locationName,
      category: ZelkCategory.FITNESS,
      subcategory: categoryId && getCategoryLabel(categoryId),
      description: locationAddress,
      address: {
        street: locationAddress,
        neighborhood: locationCity,
        city: locationCity,
        state: studio.locationStateCode,
        postalCode: '',
        country: 'US',
      },
      assets: { coverImageUrl },
      distance: distanceInKm ? { value: Math.round(kmToMiles(distanceInKm) * 10) / 10, unit: 'mi' } : undefined,
    },
    displayConfig: {
      title: locationName,
      coverImageUrl,
      ...(earnTitle && {
        inlineSmallTitle: earnTitle,
        inlineSmallIcon: 'coin-stack-fill',
        inlineSmallDescription: ZELK_ONLY_BRANDS.includes(studio.brand)
          ? 'on bookings through Zelk'
          : 'and other benefits',
      }),
    },
    categoryDetails: {},
    scoreReason: '',
  };
}
