import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { tripPlannerStrings } from '@travel/texts/trips';
import { useRequestAdvisorMutation } from '@travel/trips/requests';
import { ManagedBy, type Trip } from '@travel/trips/types';
import { StyleSheet, View } from 'react-native';

interface Props {
  trip: Pick<Trip, 'id' | 'managedBy'>;
  /** Leads to the advisor, once the trip has one. */
  onContact: () => void;
}

/** Asks for a human travel advisor before the first message to them. */
export function AdvisorRequestCard({ trip, onContact }: Props) {
  const isDark = useZelkTheme().type === 'dark';
  const { handleError } = useErrorHandler();
  const [requestAdvisor, { isLoading }] = useRequestAdvisorMutation();

  async function contact() {
    if (isLoading) return;
    if (trip.managedBy !== ManagedBy.ADVISOR) {
      const { error } = await requestAdvisor({ tripId: trip.id });
      if (error) {
        handleError({
          error,
          trackingCode: TravelTrackingEvents.TRIP_REQUEST_ADVISOR_ERROR,
          trackingScreen: TravelTrackingScreens.TRIP,
          errorMessage: tripPlannerStrings.UNABLE_TO_REQUEST_ADVISOR,
        });
        return;
      }
    }
    onContact();
  }

  return (
    <Box
      bg={isDark ? 'element/background/container-low' : 'element/background/container-lowest'}
      radius="radius-lg"
      style={styles.card}
    >
      <Strong.Xs style={styles.centered}>Want a hand with this trip?</Strong.Xs>
      <Secondary.Sm style={styles.centered}>
        A travel advisor can suggest flights, hotels and things to do, at no extra cost.
      </Secondary.Sm>
      <View style={styles.buttons}>
        <Button content="Ask an advisor" behavior="fill" color="secondary" isLoading={isLoading} onPress={contact} />
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 20 },
  centered: { textAlign: 'center' },
  buttons: { gap: 8, marginTop: 8 },
});
