import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { ParkingAccountBlock } from './parts/ParkingAccountBlock';
import { useParkingAccount } from './use-parking';

/** On the Parking category page: the member's account, and the way to parking near them. */
export default function ParkingProfileSection() {
  const { navigateTo } = useZelkNavigation();
  const parking = useParkingAccount();
  // The account's card is taller than its placeholder, and has buttons where the row would have been.
  const isWaiting = useBriefWait(parking.account === undefined && !parking.isError);
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <Box gap="between-lg">
        <ParkingAccountBlock {...parking} />
        {isWaiting ? (
          <LoadingRowGroup count={1} />
        ) : (
          <RowGroup>
            <LinkRow
              icon="parking-regular"
              title="Find nearby parking"
              note="The closest garages and how it works"
              onPress={() => navigateTo('Parking')}
            />
          </RowGroup>
        )}
      </Box>
    </ThemeProvider>
  );
}
