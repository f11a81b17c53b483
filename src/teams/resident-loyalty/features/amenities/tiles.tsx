/*
 * Draws amenities and reservations as pressable rows. `AmenitiesTile` lays out one row from
 * optional parts, and the two lists fill it from bookings: both take title, image and press
 * handler from `tileOf`, then add the details that suit current or past reservations. Status
 * badges and highlight rows draw nothing when there is nothing to show, so callers can pass on
 * what they have.
 */
import type { Amenity, AmenityReservation, AmenityReservationStatus } from '@core/features/amenities/types';
import { ownValue } from '@core/services/utilities/own-value';
import { Badge } from '@kit/controls/badges/Badge';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet } from 'react-native';
import { whenOf, whenWithYear } from './rules';

/**
 * Each entry is spread into `Badge` as it stands, so its keys must be names of that component's
 * props. `as const` keeps the colors as literal types instead of plain strings.
 */
const STATUSES = {
  APPROVED: { content: 'Approved', color: 'success' },
  PENDING: { content: 'Pending', color: 'warning' },
  REJECTED: { content: 'Declined', color: 'error' },
  CANCELLED: { content: 'Canceled', color: 'error' },
} as const;

type Highlights = Amenity['metadata']['highlights'];

/** Says nothing about a status that this version doesn't know. */
export function ReservationBadge({ status }: { status: AmenityReservationStatus }) {
  const known = ownValue(STATUSES, status);
  return known ? <Badge {...known} /> : null;
}

/**
 * Missing and empty highlights both give null, so no empty box takes up a gap in the tile. Keys
 * join icon and title, so a pair must not occur twice in one list.
 */
function HighlightRow({ highlights }: { highlights: Highlights }) {
  if (!highlights?.length) return null;
  return (
    <Box style={styles.highlights}>
      {highlights.map(({ icon, title }) => (
        <Box key={`${icon}-${title}`} gap="between-2xs" style={styles.row}>
          <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
          <Label.Xs style={{ flexShrink: 1 }}>{title}</Label.Xs>
        </Box>
      ))}
    </Box>
  );
}

export const AmenityHighlights = ({ amenity }: { amenity: Amenity }) => (
  <HighlightRow highlights={amenity.metadata.highlights} />
);

/**
 * Only `title` and `onPress` are required; a part that is left out takes no room in the note.
 */
interface TileProps {
  title: string;
  description?: string;
  subtitle?: string;
  highlights?: Highlights;
  imageUrl?: string;
  showCaret?: boolean;
  status?: AmenityReservationStatus;
  onPress: () => void;
}

export function AmenitiesTile({
  title,
  description,
  subtitle,
  highlights,
  imageUrl,
  showCaret,
  status,
  onPress,
}: TileProps) {
  // At the widest text the thumbnail gives its room to the words: `leading` is then false, which
  // React renders as nothing.
  const isWidestText = useIsWidestText();
  return (
    <ItemRow
      leading={!isWidestText && <Thumbnail variant="image" size="xl" src={imageUrl} />}
      title={title}
      note={
        <Box gap="between-2xs">
          {subtitle && <Label.Sm>{subtitle}</Label.Sm>}
          {description ? <Secondary.Xs>{description}</Secondary.Xs> : null}
          <HighlightRow highlights={highlights} />
          {status && (
            <Box style={styles.row}>
              <ReservationBadge status={status} />
            </Box>
          )}
        </Box>
      }
      trailing={showCaret && <Caret />}
      onPress={onPress}
    />
  );
}

interface ListProps {
  bookings: AmenityReservation[];
  onBookingPress: (amenityId: string, bookingId: string) => void;
}

/**
 * The props that both lists share. `||` rather than `??` lets an empty title fall back to
 * 'Amenity' too, and a booking without media simply gets no image URL.
 */
const tileOf = ({ id, experience }: AmenityReservation, onBookingPress: ListProps['onBookingPress']) => ({
  title: experience.title || 'Amenity',
  imageUrl: experience.media?.imagesAndVideos[0],
  showCaret: true,
  // The amenity's id goes first, the booking's second. Both are strings, so the compiler wouldn't
  // notice a swap.
  onPress: () => onBookingPress(experience.id, id),
});

/**
 * Returns null for an empty list so that the heading never stands above nothing.
 */
export function MyReservationsList({ bookings, onBookingPress }: ListProps) {
  if (bookings.length === 0) return null;
  return (
    <RowGroup title="My Reservations">
      {bookings.map((booking) => (
        <AmenitiesTile
          key={booking.id}
          {...tileOf(booking, onBookingPress)}
          subtitle={whenOf(booking)}
          description={booking.experience.shortDescription}
          highlights={booking.experience.metadata.highlights}
          status={booking.status}
        />
      ))}
    </RowGroup>
  );
}

/**
 * Shows less than the list above: the time, with its year, takes the place of the description, and
 * status and highlights are left out.
 */
export function PastReservationsList({ bookings, onBookingPress }: ListProps) {
  if (bookings.length === 0) return null;
  return (
    <RowGroup title="Past Reservations">
      {bookings.map((booking) => (
        <AmenitiesTile key={booking.id} {...tileOf(booking, onBookingPress)} description={whenWithYear(booking)} />
      ))}
    </RowGroup>
  );
}

/**
 * `flexShrink` on the row lets a long highlight title wrap within the tile instead of pushing past
 * its edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  highlights: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
});
