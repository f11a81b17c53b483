import { formatCents } from '@app/teams/payments/parts/format-cents';
import { asCents, type Cents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { type ReactNode, useState } from 'react';
import { textOf } from '../../payment-amount/parts/AmountEntry';
import { AmountField } from '../../payment-amount/parts/AmountField';
import { amountError } from '../../payment-amount/rules';

/** No balance is known outside the network. */
const NO_LIMITS = { minimumAmount: 0, balanceDue: 0, underPaymentAllowed: true, overPaymentAllowed: true };

interface Props {
  testID: string;
  title: string;
  /** An amount to fill in with one press: "Last payment $1,650.00". */
  suggestion?: { label: string; cents?: Cents };
  onContinue: (cents: Cents) => void;
  children?: ReactNode;
}

/** Asks how much to pay a landlord or lender. */
export function BillPayAmountPage({ testID, title, suggestion, onContinue, children }: Props) {
  const [entry, setEntry] = useState<{ text: string; cents: number; error?: string }>({ text: '', cents: 0 });
  const enter = (text: string, cents: number) => setEntry({ text, cents });
  const suggested = suggestion?.cents;

  function submit() {
    const error = amountError(entry.cents / 100, NO_LIMITS);
    if (error) setEntry({ ...entry, error });
    else onContinue(asCents(entry.cents));
  }

  return (
    <Page
      testID={testID}
      title={title}
      footer={<Button content="Continue" size="large" behavior="fill" onPress={submit} />}
    >
      <Box>
        <AmountField text={entry.text} onChange={enter} onSubmit={submit} error={entry.error} />
        {suggested ? (
          <Box flexDirection="row" justifyContent="center">
            <ChipAssist
              content={`${suggestion.label} ${formatCents(suggested)}`}
              onPress={() => enter(textOf(suggested), suggested)}
            />
          </Box>
        ) : null}
      </Box>
      {children}
    </Page>
  );
}
