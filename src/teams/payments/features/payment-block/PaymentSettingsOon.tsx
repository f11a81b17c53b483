import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  CreditBoostSettingRow,
  HistorySettingRow,
  ON_SURFACE,
  OtherAutopaysSettingRow,
  PayDiffBillSettingRow,
} from './setting-rows';

/** What can be set for a home outside the network. `children` are the rows of one way to pay. */
export function PaymentSettingsOon({ children }: { children?: ReactNode }) {
  const { isRental } = useCheckoutSettings();
  return (
    <View style={styles.settings}>
      {children ?? <OtherAutopaysSettingRow />}
      <HistorySettingRow color={ON_SURFACE} />
      {isRental && <CreditBoostSettingRow />}
      {/* It can be any: an owner may pay association dues by check, and a mortgage as well. */}
      <PayDiffBillSettingRow color={ON_SURFACE} />
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
