import type { Amenity, AmenityReservation } from '@core/features/amenities/types';
import { Badge } from '@kit/controls/badges/Badge';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret, ItemRow } from '@kit/screen/rows';
import { formatBookingDateTime } from './slots';

const STATUSES = {
  APPROVED: { content: 'Approved', color: 'success' },
  PENDING: { content: 'Pending', color: 'warning' },
  REJECTED: { content: 'Declined', color: 'error' },
  CANCELLED: { content: 'Canceled', color: 'error' },
} as const;

export const imageOf = ({ media, metadata }: Amenity) =>
  media?.imagesAndVideos[0] || metadata.tallImageUrl || metadata.widesetImageUrl;
export const isActive = ({ status, endsAt }: AmenityReservation, now: number) =>
  (status === 'APPROVED' || status === 'PENDING') && Date.parse(endsAt) > now;
export const whenOf = ({ startsAt, endsAt, experience }: AmenityReservation) =>
  formatBookingDateTime(startsAt, endsAt, experience.availabilities[0]?.timezone);

export function AmenitiesTile({
  amenity,
  note,
  status,
  onPress,
}: {
  amenity: Amenity;
  note: string;
  status?: AmenityReservation['status'];
  onPress: () => void;
}) {
  return (
    <ItemRow
      leading={<Thumbnail variant="image" src={imageOf(amenity)} />}
      title={amenity.title || 'Amenity'}
      note={note}
      trailing={status ? <Badge {...STATUSES[status]} /> : <Caret />}
      onPress={onPress}
    />
  );
}
