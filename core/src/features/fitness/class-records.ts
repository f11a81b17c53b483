import { appendUrlParams } from '@core/services/network/append-url-params';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { toInstant } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import {
  ALL_CATEGORIES,
  BRAND_CATEGORIES,
  EQUINOX_ONLY_CATEGORIES,
  FITNESS_SQUARE_IMGIX_PARAMS,
  SOULCYCLE_CLASS_POINT_COST,
} from './constants';
import { FitnessPricingType } from './enums';
import { isSoulCycle } from './rules';
import { getCategoryLabel } from './texts';
import type {
  FitnessBooking,
  FitnessBookingRecord,
  FitnessBrandGroup,
  FitnessClassEntry,
  FitnessClassItem,
  FitnessClassRecord,
  FitnessClassSummary,
  FitnessLocation,
  FitnessLocationEntry,
} from './types';

/** "barrys=1=barrys=29631060" is a class of the location "loc=barrys=1=barrys". */
export function getLocationIdFromZelkClassId(zelkClassId: string): string {
  const location = zelkClassId.split('=').slice(0, 3);
  return location.length === 3 ? ['loc', ...location].join('=') : '';
}

export const getBrandFromZelkLocationId = (zelkLocationId = ''): string => zelkLocationId.split('=')[1] ?? '';

export const getRegionFromZelkLocationId = (zelkLocationId = ''): string => zelkLocationId.split('=')[2] ?? '';

function isPastCancellationWindow({ cancellations }: FitnessClassSummary): boolean {
  const end = toInstant(cancellations?.cancellationWindowEndTime ?? '');
  return Number.isNaN(end) ? !cancellations?.withinCancellationWindow : getCurrentTimestamp() > end;
}

const findPrice = ({ pricing }: FitnessClassSummary, type: FitnessPricingType) =>
  pricing?.find(({ pricingType }) => pricingType === type)?.amount;

const toSquareImage = (url?: string) => url && appendUrlParams(url, FITNESS_SQUARE_IMGIX_PARAMS);

export function enhanceSummaryDetails(summary: FitnessClassSummary, brand: string, brandDisplayName?: string) {
  const { instructor } = summary;
  const defaultPoints = isSoulCycle(brand) ? SOULCYCLE_CLASS_POINT_COST : undefined;
  return {
    ...summary,
    priceInDollars: findPrice(summary, FitnessPricingType.CREDIT_CARD),
    priceInPoints: findPrice(summary, FitnessPricingType.POINTS) ?? defaultPoints,
    instructor: instructor?.imageUrl ? { ...instructor, imageUrl: toSquareImage(instructor.imageUrl) } : instructor,
    getPastCancellationWindow: () => isPastCancellationWindow(summary),
    brandName: brandDisplayName || '',
  };
}

export const toLocationFields = (location: FitnessLocation) => ({
  locationName: location.name,
  locationCoordinates: location.coordinates,
  locationAddress: location.address,
  locationStateCode: location.stateCode,
  locationStateDisplayName: location.stateDisplayName,
  locationCity: location.city,
  locationZipcode: location.zipcode,
  locationTz: location.timezone,
  locationIsFavorite: location.isFavorite,
});

function toClassRecord(entry: FitnessClassEntry, brand = entry.brand) {
  const { summaryDetails, brandDisplayName, zelkClassId, hasAddOn, classDeeplink, classInstanceDeeplink } = entry;
  return {
    ...enhanceSummaryDetails(summaryDetails, brand, brandDisplayName),
    brand,
    zelkClassId,
    hasAddOn,
    classDeeplink,
    classInstanceDeeplink,
  };
}

const toListedLocation = ({ location, distanceInKm }: FitnessLocationEntry) => ({
  distanceInKm,
  zelkLocationId: location.zelkLocationId,
  merchantCatalogId: location.merchantCatalogId,
  ...toLocationFields(location),
  locationImageUrl: toSquareImage(location.imageUrl),
});

const startOf = ({ startDateTime }: FitnessClassSummary) => (startDateTime ? toInstant(startDateTime) : 0);

/** In order of their start. */
export function transformFitnessClassesResponse(groups: readonly FitnessBrandGroup[] = []): FitnessClassRecord[] {
  const rows = groups.flatMap(({ brand, locations }) =>
    locations.flatMap((entry) => {
      const place = toListedLocation(entry);
      return (entry.classes ?? []).map((item) => ({
        ...toClassRecord(item, brand),
        ...place,
      }));
    }),
  );
  return sortBy(rows, startOf);
}

export const transformLocationsWithClasses = (entries: readonly FitnessLocationEntry[] = []): FitnessClassRecord[] =>
  entries.flatMap((entry) => {
    const place = toListedLocation(entry);
    return (entry.classes ?? []).map((item) => ({ ...toClassRecord(item), ...place }));
  });

/** In order of their start. */
export const transformCatalogClasses = (
  classes: readonly FitnessClassEntry[] = [],
  merchantCatalogId: string,
): FitnessClassRecord[] =>
  sortBy(classes, ({ summaryDetails }) => startOf(summaryDetails)).map((item) => ({
    ...toClassRecord(item),
    zelkLocationId: getLocationIdFromZelkClassId(item.zelkClassId),
    merchantCatalogId,
    distanceInKm: item.distanceInKm,
  }));

/** The member's next class first. */
export const sortBookings = (bookings: readonly FitnessBookingRecord[]) =>
  sortBy(bookings, ({ summaryDetails }) => startOf(summaryDetails));

export type FitnessClassDetails = Omit<FitnessClassEntry, 'zelkClassId'> & {
  zelkLocationId?: string;
  location?: FitnessLocation;
};

export function transformClassDetails(details: FitnessClassDetails, zelkClassId: string): FitnessClassRecord {
  const { location, zelkLocationId } = details;
  return {
    ...toClassRecord({ ...details, zelkClassId }),
    zelkLocationId,
    ...(location && { merchantCatalogId: location.merchantCatalogId, ...toLocationFields(location) }),
  };
}

/** The class in the form that offers carry it, which the booking rules and the navigation take. */
export function toFitnessClassItem(record: FitnessClassRecord): FitnessClassItem {
  const { canBook, availableSpots, velloraClass, availableVelloraSpots, totalVelloraSpots } = record.availability ?? {};
  return {
    zelkClassId: record.zelkClassId,
    brand: record.brand,
    startDateTime: record.startDateTime,
    className: record.title,
    instructorName: record.instructor?.name,
    durationMinutes: record.duration,
    locationTimezone: record.locationTimezone ?? record.locationTz,
    locationName: record.locationName,
    canBook,
    availableSpots,
    isVelloraClass: velloraClass,
    availableVelloraSpots,
    totalVelloraSpots,
    classInstanceDeeplink: record.classInstanceDeeplink,
  };
}

/** Formats a booking for the older screens. */
export function formatData(record: FitnessBookingRecord): FitnessBooking {
  const { summaryDetails: summary, reservationId, location, distanceInKm, isVelloraSeat, seat, zelkClassId } = record;
  const { availability, instructor } = summary;
  return {
    id: record.id ?? zelkClassId,
    description: summary.description,
    price: findPrice(summary, FitnessPricingType.CREDIT_CARD),
    priceInPoints: findPrice(summary, FitnessPricingType.POINTS),
    duration: summary.duration,
    classCapacity: availability?.totalSpots ?? 0,
    availability,
    isOpen: availability?.canBook ?? false,
    instructor: { name: instructor?.name ?? '', profileImageUrl: instructor?.imageUrl ?? '', ...instructor },
    when: summary.startDateTime ?? '',
    type: summary.title ?? '',
    brand: record.brand || '',
    reservationId,
    location,
    distanceInKm,
    isVelloraSeat,
    seat,
    zelkClassId,
    pastCancellationWindow: isPastCancellationWindow(summary),
    cancellations: summary.cancellations,
    locationTimezone: summary.locationTimezone,
    summaryDetails: summary,
    classInstanceDeeplink: record.classInstanceDeeplink,
  };
}

interface CategoryOptions {
  isEquinoxEnabled?: boolean;
}

/** The category choices of a brand, or of all brands together. */
export function getCategoriesByBrand(brand?: string, { isEquinoxEnabled = false }: CategoryOptions = {}) {
  const isAnyBrand = !brand || brand === 'all';
  const ownCategories = !isAnyBrand && Object.hasOwn(BRAND_CATEGORIES, brand) ? BRAND_CATEGORIES[brand] : undefined;
  return (ownCategories ?? ALL_CATEGORIES)
    .filter((category) => !isAnyBrand || isEquinoxEnabled || !EQUINOX_ONLY_CATEGORIES.has(category))
    .map((category) => ({ value: category, label: getCategoryLabel(category) }));
}

export const isSingleCategoryBrand = (brand?: string, options?: CategoryOptions) =>
  getCategoriesByBrand(brand, options).length === 1;
