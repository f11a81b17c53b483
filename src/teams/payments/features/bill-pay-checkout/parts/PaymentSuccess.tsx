import { displayMethod } from '@app/shared/wallet/method-display';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { WalletAccount } from '@core/features/wallet/types';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export const PAYMENT_SUBMITTED = 'Payment successfully submitted';

/** The frame of a bill pay receipt. */
export default function PaymentSuccess({ title, children }: { title: string; children: ReactNode }) {
  return (
    <ResultPage testID="bill-pay-success" status="success" title={title} onDone={useReturnToRent()}>
      {children}
    </ResultPage>
  );
}

export interface SummaryLine {
  label: string;
  value: string;
}

interface SummaryProps {
  description: string;
  summaryRows: SummaryLine[];
  paymentMethod?: WalletAccount;
}

export const PaymentSuccessSummary = ({ description, summaryRows, paymentMethod }: SummaryProps) => (
  <>
    <Secondary.Md style={styles.description}>{description}</Secondary.Md>
    <Card layout="dense">
      <View>
        {summaryRows.map((row) => (
          <ValueLine key={row.label} {...row} mask />
        ))}
        {paymentMethod && <ValueLine label="Payment method" value={displayMethod(paymentMethod).title} />}
      </View>
    </Card>
  </>
);

const styles = StyleSheet.create({ description: { textAlign: 'center', marginTop: -16 } });
