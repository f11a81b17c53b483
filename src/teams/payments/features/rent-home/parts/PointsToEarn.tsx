import { displayMethod } from '@app/shared/wallet/method-display';
import { TransactionFeesSheet } from '@app/teams/payments/features/fees/parts/TransactionFeesSheet';
import { feeSheetCopy } from '@app/teams/payments/features/fees/texts';
import {
  selectAppliedRentCredit,
  selectRentCreditError,
  selectRentCreditLoading,
} from '@core/features/rent-credits/state';
import { useGetLastPaymentMethodUsed } from '@core/features/wallet/last-used-method';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { buildFeeGroups } from '../../fees/fee-groups';
import { expectedPoints } from '../../payment-method/use-earning-points';

/** What the next payment earns if it is made like the last one, and what each other way costs. */
export function PointsToEarn({ amount }: { amount: number }) {
  const method = useGetLastPaymentMethodUsed('rent');
  const sheet = useZelkSheet();
  // It pays first, and what it pays earns nothing. The store has none while it is read again, or if that fails.
  const credit = useSelector(selectAppliedRentCredit);
  const isLoading = useSelector(selectRentCreditLoading);
  const hasFailed = useSelector(selectRentCreditError);
  const [rentCredit, setRentCredit] = useState(credit);
  if (!isLoading && !hasFailed && credit !== rentCredit) setRentCredit(credit);
  const points = method ? expectedPoints({ method, netPaymentAmount: amount - rentCredit }) : 0;
  return (
    <View style={styles.line}>
      {method && points > 0 && (
        <Secondary.Xs style={styles.text}>
          {'Earn '}
          <Label.Sm color="visual/accent/accent-primary">{`${formatNumber(points)} points`}</Label.Sm>
          {` with ${displayMethod(method).title}`}
        </Secondary.Xs>
      )}
      <ButtonLink
        size="small"
        content="See fees"
        accessibilityHint="Opens what each way to pay costs"
        onPress={sheet.open}
      />
      <TransactionFeesSheet ref={sheet.ref} copy={feeSheetCopy} groupFees={buildFeeGroups} onClose={sheet.close} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
    marginTop: -4,
  },
  text: { flexShrink: 1, textAlign: 'center' },
});
