import { openUrl } from '@app/shared/merchant/open-url';
import { selectUserEmail, selectUserName } from '@core/features/user/selectors';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { Button } from '@kit/controls/buttons/Button';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ClickEventName, parkingLog, ViewEventName } from '../events';
import type { ParkingAccount } from '../types';
import { ParkingProfileInputItem, ParkingProfileListItem } from './profile-items';

interface Props {
  ref: Ref<SheetHandle>;
  account: ParkingAccount;
}

/** The whole parking account, and the way to the operator's website, where cars are removed. */
export function ParkingProfileSheet({ ref, account: { phoneNumber, licensePlates, manageUrl } }: Props) {
  const name = useSelector(selectUserName);
  const email = useSelector(selectUserEmail);
  const log = parkingLog('ParkingProfileSheet');
  function goToMetropolis() {
    log.click(ClickEventName.GoToMetropolisButtonPressed);
    if (manageUrl) void openUrl(manageUrl, 'We couldn’t open Metropolis');
  }
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Parking profile"
      onOpened={() => log.view(ViewEventName.ParkingProfileSheet)}
    >
      <Box gap="between-xl">
        <Heading.Md>Parking profile</Heading.Md>
        <Box gap="between-md">
          {name ? <ParkingProfileListItem title="Name" subtitle={name} /> : null}
          {phoneNumber ? (
            <ParkingProfileListItem title="Phone number" subtitle={formatPhoneNumberIntl(phoneNumber)} />
          ) : null}
          {email ? <ParkingProfileListItem title="Email" subtitle={email} /> : null}
        </Box>
        <Box gap="between-sm">
          {licensePlates.map(({ state, plateNumber }) => (
            <View key={`${state} ${plateNumber}`} style={styles.plate}>
              <ParkingProfileInputItem title="License plate" subtitle={plateNumber} />
              <ParkingProfileInputItem title="State" subtitle={state} />
            </View>
          ))}
        </Box>
        {manageUrl && (
          <Button
            content="Go to Metropolis"
            rightIcon="arrow-up-right-regular"
            size="large"
            behavior="fill"
            onPress={goToMetropolis}
          />
        )}
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({ plate: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
