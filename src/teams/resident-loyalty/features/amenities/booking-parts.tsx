import type { Amenity } from '@core/features/amenities/types';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { Divider } from '@kit/layout/Divider';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { ItemRow, ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { TotalLine } from '@kit/screen/TotalLine';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { useDispatch } from 'react-redux';
import { useResidency } from '../../parts/service-page';
import { useGetAmenitiesQuery } from './requests';
import { setSelectedGuests } from './state';

/** Loads an amenity with its latest free times. */
export function WithAmenity({ id, children }: { id: string; children: (amenity: Amenity) => ReactNode }) {
  const query = useGetAmenitiesQuery(useResidency().propertyUuid, { refetchOnMountOrArgChange: true });
  const amenity = query.currentData?.find((one) => one.id === id);
  if (amenity) return children(amenity);
  return (
    <Page title="Amenity">
      <MissingRecord
        query={query}
        errorTitle="We couldn’t load this amenity"
        empty={<EmptyState icon="swimming-pool-regular" title="This amenity isn’t available" />}
      />
    </Page>
  );
}

export const AmenityDetailsSection = ({ description }: { description: string }) => (
  <Box gap="between-xs">
    <Heading.Sm>Details</Heading.Sm>
    <Secondary.Md>{description}</Secondary.Md>
  </Box>
);

export const AmenityBookingActionBar = ({ rows }: { rows: { label: string; value?: string }[] }) => (
  <Box>
    {rows.map(({ label, value }) => (
      <ValueLine key={label} label={label} value={value ?? 'Not selected'} />
    ))}
  </Box>
);

interface FooterProps {
  totalLabel: string;
  onConfirm: () => void;
  isBooking: boolean;
  offReason?: string | false;
  showDivider?: boolean;
}

export const AmenityBookingFooter = ({
  totalLabel,
  onConfirm,
  isBooking,
  offReason,
  showDivider = true,
}: FooterProps) => (
  <Box gap="between-sm">
    {showDivider && <Divider />}
    <TotalLine label="Total" value={totalLabel} />
    <ConfirmButton
      content={isBooking ? 'Booking…' : 'Complete booking'}
      isLoading={isBooking}
      offReason={offReason}
      onPress={onConfirm}
    />
  </Box>
);

export function PartySizeRow({ guests, min = 1, max }: { guests: number; min?: number; max: number }) {
  const dispatch = useDispatch();
  return (
    <ItemRow
      icon="users-regular"
      title="Party size"
      note={`Up to ${max}`}
      trailing={
        <Stepper
          label="Party size"
          size="small"
          value={guests}
          min={min}
          max={max}
          onIncrement={() => dispatch(setSelectedGuests(guests + 1))}
          onDecrement={() => dispatch(setSelectedGuests(guests - 1))}
        />
      }
    />
  );
}
