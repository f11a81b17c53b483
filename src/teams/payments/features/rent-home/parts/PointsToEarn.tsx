import { expectedPoints } from '@app/teams/payments/features/pay-rent/use-earning-points';
import { displayMethod } from '@app/teams/payments/parts/method-display';
import { useGetLastPaymentMethodUsed } from '@core/features/wallet/last-used-method';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

/** What the next payment earns if it is made like the last one. */
export function PointsToEarn({ amount }: { amount: number }) {
  const method = useGetLastPaymentMethodUsed('rent');
  const points = method ? expectedPoints({ method, netPaymentAmount: amount }) : 0;
  if (!method || points <= 0) return null;
  return (
    <Secondary.Xs style={styles.centred}>
      {'Earn '}
      <Label.Sm color="visual/accent/accent-primary">{`${formatNumber(points)} points`}</Label.Sm>
      {` with ${displayMethod(method).title}`}
    </Secondary.Xs>
  );
}

const styles = StyleSheet.create({ centred: { textAlign: 'center', marginTop: -4 } });
