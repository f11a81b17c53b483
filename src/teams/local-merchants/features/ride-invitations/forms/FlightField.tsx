import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { useController } from 'react-hook-form';
import type { MemberRideFormValues } from './values';

/** Lets the chauffeur follow the flight of an airport transfer. */
export function FlightDetailsForm({ hidden, required }: { hidden: boolean; required: boolean }) {
  const { field, fieldState } = useController<MemberRideFormValues, 'flightDetails.flightNumber'>({
    name: 'flightDetails.flightNumber',
  });
  if (hidden) return null;
  return (
    <TextEntry
      ref={field.ref}
      label={required ? 'Flight number' : 'Flight number (optional)'}
      placeholder="UA 1234"
      autoCapitalize="characters"
      value={field.value}
      onChangeText={field.onChange}
      onBlur={field.onBlur}
      hasError={fieldState.error !== undefined}
      // Whoever is driven to the airport doesn't land.
      helperText={fieldState.error?.message ?? (required ? 'If you land late, your chauffeur waits.' : undefined)}
    />
  );
}
