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
  /** In dollars. They are selected further down, and the button's amount has them. */
  selectedFees: number;
}

function MonthlyPaymentOption({ balance, choice, selectedFees }: Props) {
  const isDisabled = choice.isMonthlyDisabled && choice.paymentMode !== 'contractual';
  const amount = toCurrencyString(balance.total.amount);
  const due = balance.dueDate ? `${amount} due ${formatMonthDay(balance.dueDate)}` : amount;
  const fees = selectedFees > 0 ? `, plus ${toCurrencyString(selectedFees)} in loan fees` : '';
  return (
    <ItemRow
      title="Monthly payment"
      note={isDisabled ? 'Not available on the selected date' : `${due}${fees}`}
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

export default function PaymentAmountSection(props: Props) {
  return (
    <RowGroup title="Amount">
      <View role="radiogroup" aria-label="Amount">
        <Rows>
          <MonthlyPaymentOption {...props} />
          <OtherPaymentOption choice={props.choice} />
        </Rows>
      </View>
    </RowGroup>
  );
}
