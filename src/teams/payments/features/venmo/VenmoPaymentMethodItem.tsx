import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { formatVenmoPaymentMethodSubtitle, getVenmoFeeFundingInstrumentType } from '@core/features/wallet/venmo';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { getVenmoEstimatedPoints, VENMO_RELINK_SUBTITLE, VENMO_UNLINKED_SUBTITLE } from './rules';
import { useVenmoMethod } from './use-venmo-method';

function Details() {
  const { navigateTo } = useZelkNavigation();
  const { method, needsRelink } = useVenmoMethod();
  const amount = usePaymentForm().netPaymentAmountInCents / 100;
  if (needsRelink) {
    return (
      <>
        <Label.Sm>Reconnect your Venmo account</Label.Sm>
        <Secondary.Xs>
          We couldn't access your Venmo details. Unlink and relink your account in Wallet to keep paying with Venmo.
        </Secondary.Xs>
        <Button content="Go to Wallet" size="medium" onPress={() => navigateTo('WalletHome')} />
      </>
    );
  }
  if (!method) {
    return (
      <>
        <Label.Sm>Connect your Venmo account to Zelk</Label.Sm>
        <Secondary.Xs>Split rent with roommates easily</Secondary.Xs>
      </>
    );
  }
  const usesBackup = method.primaryFIType === 'BALANCE' && getVenmoFeeFundingInstrumentType(method, amount);
  return (
    <>
      <Label.Sm>{`Earns ${formatNumber(getVenmoEstimatedPoints(method, amount))} Zelk Points`}</Label.Sm>
      {usesBackup && (
        <Secondary.Xs>Your Venmo balance won’t cover this payment, so Venmo will use your backup method.</Secondary.Xs>
      )}
    </>
  );
}

export function VenmoPaymentMethodItem({ selected, onPress }: { selected: boolean; onPress: () => void }) {
  const { method, needsRelink } = useVenmoMethod();
  const unlinked = needsRelink ? VENMO_RELINK_SUBTITLE : VENMO_UNLINKED_SUBTITLE;
  return (
    <View>
      <ItemRow
        icon="logo-venmo-regular"
        title="Venmo"
        note={method ? formatVenmoPaymentMethodSubtitle(method) : unlinked}
        trailing={<Radio isSelected={selected} />}
        onPress={onPress}
      />
      {selected && (
        <View style={styles.chin}>
          <Details />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ chin: { gap: 6, paddingLeft: 52, paddingBottom: 12 } });
