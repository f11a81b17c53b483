import { LocationForm } from '@app/teams/local-merchants/features/car-service/form/LocationForm';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { useFormContext, useWatch } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

/** Where the ride starts and ends. A merchant's own place is fixed. */
export function RouteFields({ config }: { config: CarServiceConfig }) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  const [origin, destination, pickupTimeMs] = useWatch<MemberRideFormValues, ['origin', 'destination', 'pickupTimeMs']>(
    { name: ['origin', 'destination', 'pickupTimeMs'] },
  );
  return (
    <LocationForm
      origin={origin}
      destination={destination}
      pickupTimeMs={pickupTimeMs}
      config={config}
      onSelect={(route) => {
        setValue('origin', route.origin ?? null, { shouldValidate: true });
        setValue('destination', route.destination ?? null, { shouldValidate: true });
      }}
    />
  );
}
