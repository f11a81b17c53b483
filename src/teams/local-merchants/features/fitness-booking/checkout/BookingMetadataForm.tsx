import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useController } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import type { FitnessCheckoutFormValues } from './form-values';

const TERMS = `I agree to the [booking terms](${PRODUCTION_WEBSITE}/terms/fitness-bookings)`;

/** The studio's cancellation policy, and the terms that the member has to accept. */
export function BookingMetadataForm({ cancellationText }: { cancellationText?: string }) {
  const { field } = useController<FitnessCheckoutFormValues, 'booking.acceptedTerms'>({
    name: 'booking.acceptedTerms',
  });
  return (
    <Box gap="between-2xs">
      {cancellationText && <Secondary.Xs>{cancellationText}</Secondary.Xs>}
      <CheckboxRow
        isSelected={field.value}
        accessibilityLabel="I agree to the booking terms"
        onPress={() => field.onChange(!field.value)}
        style={styles.terms}
      >
        <TextWithLinks>{TERMS}</TextWithLinks>
      </CheckboxRow>
    </Box>
  );
}

const styles = StyleSheet.create({ terms: { paddingVertical: 10 } });
