import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { textOf } from '../../payment-amount/parts/AmountEntry';
import { AmountField } from '../../payment-amount/parts/AmountField';
import { useAmountEntry } from '../use-amount-entry';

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
  const field = useAmountEntry(onContinue);
  const suggested = suggestion?.cents;
  return (
    <Page
      testID={testID}
      title={title}
      footer={<Button content="Continue" size="large" behavior="fill" onPress={field.onSubmit} />}
    >
      <Box>
        <AmountField {...field} />
        {suggested ? (
          <Box flexDirection="row" justifyContent="center">
            <ChipAssist
              content={`${suggestion.label} ${formatCents(suggested)}`}
              onPress={() => field.onChange(textOf(suggested), suggested)}
            />
          </Box>
        ) : null}
      </Box>
      {children}
    </Page>
  );
}
