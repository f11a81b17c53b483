import { caret, ItemRow } from '@app/teams/payments/parts/rows';
import { selectBlockPaymentsMessage } from '@core/features/pay-rent/selectors';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

/** What can be set for the rent of a home in the network. Nobody can turn autopay on yet, so it is off. */
export function PaymentSettingsInn() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const isBlocked = Boolean(useSelector(selectBlockPaymentsMessage));
  useEffect(() => {
    void dispatch(getRentCreditTotal());
  }, [dispatch]);

  if (isBlocked) return null;
  return (
    <View style={styles.settings}>
      <Divider />
      <ItemRow
        icon="arrows-clockwise-regular"
        title="Autopay"
        note="Off"
        trailing={caret}
        onPress={() => navigateTo('AutopaySetup')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
