import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useController } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { FitnessCheckoutFormValues } from './form-values';

const TERMS = `I agree to the [booking terms](${PRODUCTION_WEBSITE}/terms/fitness-bookings)`;

/** The studio's cancellation policy, and the terms that the member has to accept. */
export function BookingMetadataForm({ cancellationText }: { cancellationText?: string }) {
  const { field } = useController<FitnessCheckoutFormValues, 'booking.acceptedTerms'>({
    name: 'booking.acceptedTerms',
  });
  return (
    <Box gap="between-2xs">
      <Row alignItems="center" style={styles.terms}>
        <Checkbox
          isSelected={field.value}
          accessibilityLabel="I agree to the booking terms"
          onPress={() => field.onChange(!field.value)}
        />
        <View style={styles.label}>
          <TextWithLinks>{TERMS}</TextWithLinks>
        </View>
      </Row>
      {cancellationText && <Secondary.Xs>{cancellationText}</Secondary.Xs>}
    </Box>
  );
}

const styles = StyleSheet.create({
  /** The mark has room around it for fingers. */
  terms: { marginLeft: -10 },
  label: { flexShrink: 1 },
});
