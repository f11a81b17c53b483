import useAutopay from '@app/shared/home/use-autopay';
import { isAutopaySetUp } from '@core/features/autopay/selectors';
import { selectBlockPaymentsMessage } from '@core/features/pay-rent/selectors';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  AutopaySettingRow,
  CreditBoostSettingRow,
  HistorySettingRow,
  ON_SURFACE,
  PayWithPointsRow,
} from '../../payment-block/setting-rows';

/** What can be set for the rent of a home in the network. */
export function PaymentSettingsInn() {
  const dispatch = useAppDispatch();
  const isBlocked = Boolean(useSelector(selectBlockPaymentsMessage));
  const { autopayConfig } = useAutopay();

  const reloadCredit = useLoad(true, () => dispatch(getRentCreditTotal()));
  // "Pay with points" below, or an award's claim, may have added to it.
  useRefetchOnReturn(reloadCredit);

  // An autopay that may be running can be stopped even when nothing else can be paid.
  const isKnownToBeOff = autopayConfig !== undefined && !isAutopaySetUp(autopayConfig);
  return (
    <View style={styles.settings}>
      <HistorySettingRow color={ON_SURFACE} />
      {!(isBlocked && isKnownToBeOff) && <AutopaySettingRow />}
      <CreditBoostSettingRow />
      <PayWithPointsRow />
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
