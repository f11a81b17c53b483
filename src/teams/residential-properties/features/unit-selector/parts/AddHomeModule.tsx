import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { View } from 'react-native';
import { FoundHomes } from './FoundHomes';

/** What the Rent tab shows a member who has no home. */
export function AddHomeModule() {
  const { navigateTo } = useZelkNavigation();
  return (
    <FoundHomes>
      <Card testID="add-home-module">
        <Box gap="between-lg">
          <Box gap="between-xs">
            <Heading.Md>No home yet</Heading.Md>
            <Secondary.Md>Add the home you rent or own to pay for it here. It only takes a minute.</Secondary.Md>
          </Box>
          <View>
            <ItemRow
              icon="coins-regular"
              title="Earn on rent or a mortgage"
              note="Get points on your biggest monthly bill"
            />
            <ItemRow icon="buildings-regular" title="Any home works" note="Whoever your landlord or lender is" />
            <ItemRow
              icon="key-regular"
              title="Resident services"
              note="Packages, repairs, and more at partner properties"
            />
          </View>
          <Button content="Add your home" size="large" behavior="fill" onPress={() => navigateTo('AddressLookup')} />
        </Box>
      </Card>
    </FoundHomes>
  );
}
