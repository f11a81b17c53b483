import { TimeSelector } from '@app/teams/local-merchants/features/car-service/time/TimeSelector';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { ErrorText } from '@kit/screen/ErrorText';
import { Box } from '@kit/styles/Box';
import { useController } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

interface Props {
  config: CarServiceConfig;
  /** The partner also drives right away. */
  allowsNow: boolean;
}

export function PickupTimeField({ config, allowsNow }: Props) {
  const { field, fieldState } = useController<MemberRideFormValues, 'pickupTimeMs'>({ name: 'pickupTimeMs' });
  return (
    <Box gap="between-sm">
      <TimeSelector
        {...config.defaultFormConfig?.pickupTime}
        value={field.value}
        onChange={field.onChange}
        onClear={allowsNow ? () => field.onChange(null) : undefined}
      />
      <ErrorText>{fieldState.error?.message}</ErrorText>
    </Box>
  );
}
