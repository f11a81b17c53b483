import { useIsAutopayOn } from '@app/teams/payments/parts/use-member-facts';
import { selectBlockPaymentsMessage } from '@core/features/pay-rent/selectors';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { LinkRow } from '@kit/screen/rows';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

const STATES = { true: 'On', false: 'Off', undefined: ' ' };

/** What can be set for the rent of a home in the network. */
export function PaymentSettingsInn() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const isBlocked = Boolean(useSelector(selectBlockPaymentsMessage));
  const isAutopayOn = useIsAutopayOn();
  useEffect(() => {
    void dispatch(getRentCreditTotal());
  }, [dispatch]);

  // An autopay that runs can be stopped even when nothing else can be paid.
  if (isBlocked && !isAutopayOn) return null;
  return (
    <View style={styles.settings}>
      <Divider />
      <LinkRow
        icon="arrows-clockwise-regular"
        title="Autopay"
        note={STATES[`${isAutopayOn}`]}
        onPress={() => navigateTo(isAutopayOn ? 'AutopaySettings' : 'AutopaySetup')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
