import type { MortgageLoanBalance } from '@core/features/mortgage/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, RowGroup, Rows } from '@kit/screen/rows';
import { View } from 'react-native';
import { formatMonthDay } from '../../mortgage/texts';
import type { PaymentDate } from '../use-payment-date';

interface Props {
  balance: MortgageLoanBalance;
  choice: PaymentDate;
}

function MonthlyPaymentOption({ balance, choice }: Props) {
  const isDisabled = choice.isMonthlyDisabled && choice.paymentMode !== 'contractual';
  const amount = toCurrencyString(balance.total.amount);
  const due = balance.dueDate ? `${amount} due ${formatMonthDay(balance.dueDate)}` : amount;
  return (
    <ItemRow
      title="Monthly payment"
      note={isDisabled ? 'Not available on the selected date' : due}
      isDisabled={isDisabled}
      trailing={<Radio isSelected={choice.paymentMode === 'contractual'} isDisabled={isDisabled} />}
      onPress={() => choice.setMode('contractual')}
    />
  );
}

const OtherPaymentOption = ({ choice }: Pick<Props, 'choice'>) => (
  <ItemRow
    title="Other amount"
    note={choice.isEscrowOnlyMode ? 'Escrow only' : 'Principal, escrow or fees only'}
    trailing={<Radio isSelected={choice.paymentMode === 'additional'} />}
    onPress={() => choice.setMode('additional')}
  />
);

export default function PaymentAmountSection({ balance, choice }: Props) {
  return (
    <RowGroup title="Amount">
      <View role="radiogroup" aria-label="Amount">
        <Rows>
          <MonthlyPaymentOption balance={balance} choice={choice} />
          <OtherPaymentOption choice={choice} />
        </Rows>
      </View>
    </RowGroup>
  );
}
