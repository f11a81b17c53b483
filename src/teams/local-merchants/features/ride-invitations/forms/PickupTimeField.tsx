import { TimeSelector } from '@app/teams/local-merchants/features/car-service/time/TimeSelector';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useController } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

/** "7:00 PM at the restaurant", for a member whose phone is in another time zone. */
function describeThere(pickupTimeMs: number | null, timeZone?: string): string | undefined {
  if (!pickupTimeMs || !timeZone) return undefined;
  const [there, here] = [timeZone, getDeviceZone()].map((zone) =>
    parseInTimezone(new Date(pickupTimeMs), zone).format('h:mm A'),
  );
  return there === here ? undefined : `${there} at the restaurant`;
}

interface Props {
  /** The restaurant's, of a ride to a table. */
  timeZone?: string;
  config: CarServiceConfig;
  /** The partner also drives right away. */
  allowsNow: boolean;
}

export function PickupTimeField({ timeZone, config, allowsNow }: Props) {
  const { field, fieldState } = useController<MemberRideFormValues, 'pickupTimeMs'>({ name: 'pickupTimeMs' });
  return (
    <Box gap="between-sm">
      <TimeSelector
        {...config.defaultFormConfig?.pickupTime}
        value={field.value}
        onChange={field.onChange}
        onClear={allowsNow ? () => field.onChange(null) : undefined}
      />
      <Secondary.Sm>{describeThere(field.value, timeZone)}</Secondary.Sm>
      <ErrorText>{fieldState.error?.message}</ErrorText>
    </Box>
  );
}
