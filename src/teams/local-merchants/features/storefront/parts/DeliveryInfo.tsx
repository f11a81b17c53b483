import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS } from '@core/services/time/durations';
import { Icon } from '@kit/icons/Icon';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';
import { useIsFullfillmentLocationOpen } from '../locations';
import { useStorefrontDeliveryState } from '../state';

const AddAddressWarning = () => {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup>
      <LinkRow
        icon="map-pin-regular"
        title="Add your delivery address"
        note="You can browse until then"
        onPress={() => navigateTo('StorefrontConfirmDeliveryAddress')}
      />
    </RowGroup>
  );
};

const ALL_DAY_MS = 23.5 * HOUR_MS;

/** Whether the store delivers now. Without a confirmed address, it asks for one. */
export function DeliveryInfo() {
  const { deliveryAddress, isAddressSet } = useStorefrontDeliveryState().state;
  const hours = useIsFullfillmentLocationOpen(deliveryAddress);
  const { isOpen, isInHours, deliveryEnabled, openFromDate, openToDate } = hours;
  if (!isAddressSet) return <AddAddressWarning />;
  // Holds its place: the products below must not move when the hours come.
  if (!openFromDate || !openToDate || deliveryEnabled === undefined) return <View style={styles.row} />;

  const hour = (date: Date) => formatDate(date, 'h:mm A');
  function describe(from: Date, to: Date): string {
    if (isOpen) return to.getTime() - from.getTime() > ALL_DAY_MS ? 'Open 24 hours' : `Open until ${hour(to)}`;
    // A store may pause its deliveries within its hours.
    return isInHours ? 'Not delivering right now' : `Closed now. Opens at ${hour(from)}`;
  }
  return (
    <View style={styles.row}>
      <Icon token="clock-regular" size="content-xs-h" color={SECONDARY_COLOR} />
      <Secondary.Sm style={{ flexShrink: 1 }}>{describe(openFromDate, openToDate)}</Secondary.Sm>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 20 } });
