import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ClickEventName, parkingLog } from '../events';
import type { ParkingAccount } from '../types';
import { MetropolisLogo } from './MetropolisLogo';
import { ParkingProfileSheet } from './ParkingProfileSheet';
import { LicensePlateItem } from './profile-items';

/** The member's parking account with its cars. */
export function ParkingProfileCard({ account, onRegister }: { account: ParkingAccount; onRegister: () => void }) {
  const sheet = useRef<SheetHandle>(null);
  const { phoneNumber, licensePlates } = account;
  function seeMore() {
    parkingLog('ParkingProfile').click(ClickEventName.SeeMoreProfileDetailsButtonPressed);
    sheet.current?.open();
  }
  return (
    <Card shadowMode="xSmallBottom" testID="parking-profile">
      <Box gap="between-lg">
        <View style={styles.top}>
          <View style={styles.phone}>
            <Strong.Sm>Your parking account</Strong.Sm>
            {phoneNumber ? <Secondary.Sm mask>{formatPhoneNumberIntl(phoneNumber)}</Secondary.Sm> : null}
          </View>
          <MetropolisLogo />
        </View>
        {licensePlates.length > 0 ? (
          <View>
            {licensePlates.map((plate) => (
              <LicensePlateItem key={`${plate.state} ${plate.plateNumber}`} {...plate} />
            ))}
          </View>
        ) : (
          <Secondary.Sm>Register a car to park without a ticket.</Secondary.Sm>
        )}
        <ButtonRow>
          <Button content="Register car" color="secondary" behavior="fill" onPress={onRegister} />
          <Button content="See details" color="secondary" behavior="fill" onPress={seeMore} />
        </ButtonRow>
      </Box>
      <ParkingProfileSheet ref={sheet} account={account} />
    </Card>
  );
}

const styles = StyleSheet.create({
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  phone: { minWidth: 80, flexShrink: 1 },
});
