import type { LyftRideFormEntry, LyftRideFormValues } from '@core/features/rides/lyft-form';
import { type Form, FormTextField } from '@kit/screen/form';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { View } from 'react-native';
import { Section } from '../parts/Section';

/** Who rides: filled in for a member, and open to changes, since the ride may be for somebody else. */
export const PassengerForm = ({ form }: { form: Form<LyftRideFormEntry, LyftRideFormValues> }) => (
  <Section gap="between-md">
    <Heading.Xs>Passenger</Heading.Xs>
    <Box flexDirection="row" gap="between-md">
      <View style={{ flex: 1 }}>
        <FormTextField form={form} name="passenger.firstName" label="First name" autoComplete="given-name" />
      </View>
      <View style={{ flex: 1 }}>
        <FormTextField form={form} name="passenger.lastName" label="Last name" autoComplete="family-name" />
      </View>
    </Box>
    <FormTextField
      form={form}
      name="passenger.phoneNumber"
      label="Phone number"
      inputMode="tel"
      autoComplete="tel"
      helperText="Your driver calls or texts this number."
    />
  </Section>
);
