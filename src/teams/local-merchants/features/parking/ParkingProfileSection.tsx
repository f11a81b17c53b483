import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { ParkingAccountBlock } from './parts/ParkingAccountBlock';

/** On the Parking category page: the member's account, and the way to parking near them. */
export default function ParkingProfileSection() {
  const { navigateTo } = useZelkNavigation();
  return (
    <ThemeProvider colorOptions={{ context: 'neighborhood' }}>
      <Box gap="between-lg">
        <ParkingAccountBlock />
        <RowGroup>
          <LinkRow
            icon="parking-regular"
            title="Find nearby parking"
            note="The closest garages and how it works"
            onPress={() => navigateTo('Parking')}
          />
        </RowGroup>
      </Box>
    </ThemeProvider>
  );
}
