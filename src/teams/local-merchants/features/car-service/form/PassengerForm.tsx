import type { LyftRideFormEntry, LyftRideFormValues } from '@core/features/rides/lyft-form';
import type { Form } from '@kit/screen/form';
import { Heading } from '@kit/typography/families';
import { PassengerFields } from '../parts/PassengerFields';
import { Section } from '../parts/Section';

const NAMES = {
  firstName: 'passenger.firstName',
  lastName: 'passenger.lastName',
  phoneNumber: 'passenger.phoneNumber',
} as const;

/** Who rides: filled in for a member, and open to changes, since the ride may be for somebody else. */
export const PassengerForm = ({ form }: { form: Form<LyftRideFormEntry, LyftRideFormValues> }) => (
  <Section gap="between-md">
    <Heading.Xs>Who’s riding?</Heading.Xs>
    <PassengerFields form={form} names={NAMES} />
  </Section>
);
