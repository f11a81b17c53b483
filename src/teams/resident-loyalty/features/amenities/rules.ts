import type { Amenity, AmenityReservation } from '@core/features/amenities/types';
import { formatBookingDateTime } from './format';

export const DEFAULT_AMENITY_IMAGE =
  process.env.EXPO_PUBLIC_DEFAULT_AMENITY_IMAGE || '/-/pictures/home/building/amenity?w=720&h=360';
export const INFORMATION_ONLY_PRESENTATION_TYPE = 'INFORMATION_ONLY';

export function getAmenityImageUrls(amenity?: Pick<Amenity, 'media' | 'metadata'>): string[] {
  if (amenity?.media?.imagesAndVideos.length) return amenity.media.imagesAndVideos;
  const urls = [amenity?.metadata.tallImageUrl, amenity?.metadata.widesetImageUrl].flatMap((url) => url || []);
  return urls.length > 0 ? urls : [DEFAULT_AMENITY_IMAGE];
}

export const isInfoOnlyAmenity = ({ metadata }: Amenity) =>
  metadata.presentationType === INFORMATION_ONLY_PRESENTATION_TYPE;
export const isOpenAccessAmenity = isInfoOnlyAmenity;
/** Booked by ticket, at scheduled times only. */
export const isEvent = (amenity: Amenity) => !isInfoOnlyAmenity(amenity) && amenity.availabilities.length === 0;

/** A status that this version doesn't know must not keep a resident from canceling. */
export const isActive = ({ status, endsAt }: AmenityReservation, now: number) =>
  status !== 'REJECTED' && status !== 'CANCELLED' && Date.parse(endsAt) > now;
export const whenOf = ({ startsAt, endsAt, experience }: AmenityReservation, dayPattern?: string) =>
  formatBookingDateTime(startsAt, endsAt, experience.timezone, dayPattern);
/** For a reservation that may be from another year. */
export const whenWithYear = (booking: AmenityReservation) => whenOf(booking, 'ddd, MMM D, YYYY');

/** What was reserved at an event: "Front-row sofa". Reservations needn't name it, nor the schedule once it has begun. */
export function getSpotTitle({ ticketOptionId, experience }: AmenityReservation, amenities: Amenity[] = []) {
  const occurrences = [experience, ...amenities].flatMap((amenity) => amenity.occurrences ?? []);
  const options = occurrences.flatMap(({ ticketOptions }) => ticketOptions);
  return ticketOptionId ? options.find(({ id }) => id === ticketOptionId)?.title : undefined;
}
