import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CreditBoostSettingRow, HistorySettingRow, ON_SURFACE, PayDiffBillSettingRow } from './setting-rows';

/** What can be set for a home outside the network. `children` are the rows of one way to pay. */
export function PaymentSettingsOon({ children }: { children?: ReactNode }) {
  const { checkoutSettings, isRental } = useCheckoutSettings();
  return (
    <View style={styles.settings}>
      {children}
      <HistorySettingRow color={ON_SURFACE} />
      {isRental && <CreditBoostSettingRow />}
      {/* Beside a mortgage there may be association dues. Until a bill has been set up, it can be any. */}
      <PayDiffBillSettingRow
        variant={!isRental || checkoutSettings?.paymentMethods.length === 0 ? 'default' : 'oon-rent'}
        color={ON_SURFACE}
      />
    </View>
  );
}

const styles = StyleSheet.create({ settings: { marginBottom: -10 } });
