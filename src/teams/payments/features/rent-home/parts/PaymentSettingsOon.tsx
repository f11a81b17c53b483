import { isScreenBuilt } from '@app/navigation/built-screens';
import { useProperty } from '@core/features/residence/use-property';
import { StyleSheet, View } from 'react-native';
import { CreditBoostSettingRow, HistorySettingRow, ON_SURFACE, PayDiffBillSettingRow } from './setting-rows';

// TODO(bill-pay): add `CheckAutoPaySettingRow` for a home that pays by check.
// TODO(mortgage): add `OONMortgageAutoPaySettingRow` for the home's loan.
/** What can be set for a home outside the network. */
export function PaymentSettingsOon() {
  const { isMortgage } = useProperty();
  return (
    <View style={styles.settings}>
      <HistorySettingRow color={ON_SURFACE} />
      {!isMortgage && <CreditBoostSettingRow />}
      {isScreenBuilt(isMortgage ? 'BillPayOption' : 'BillPayRentOption') && (
        <PayDiffBillSettingRow variant={isMortgage ? 'oon-mortgage' : 'oon-rent'} color={ON_SURFACE} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
