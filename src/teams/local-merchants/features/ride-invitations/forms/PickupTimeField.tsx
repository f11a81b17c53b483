import { TimeSelector } from '@app/teams/local-merchants/features/car-service/time/TimeSelector';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useController } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

/** "Fri, Jan 2, 7:00 PM at your pickup", for a member whose phone is in another time zone. */
function describeThere(pickupTimeMs: number | null, timeZone: string): string | undefined {
  if (!pickupTimeMs) return undefined;
  const [there, here] = [timeZone, getDeviceZone()].map((zone) =>
    parseInTimezone(new Date(pickupTimeMs), zone).format(DAY_AND_TIME),
  );
  return there === here ? undefined : `${there} at your pickup`;
}

interface Props {
  /** Of the clocks at the pickup. */
  timeZone: string;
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
