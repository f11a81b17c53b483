import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { MortgageLoan } from '@core/features/bill-pay/types';
import { useMortgageLoan } from '@core/features/bill-pay/use-mortgage-loans';
import { formatAccountName } from '@core/services/format/account-number';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import type { ReactNode } from 'react';

export const LoanCard = ({ loan }: { loan: MortgageLoan }) => (
  <RowGroup>
    <ItemRow
      icon="house-dollar-coin-regular"
      title={loan.billerName}
      note={loan.loanNumberLastFour && formatAccountName('Loan', loan.loanNumberLastFour)}
    />
  </RowGroup>
);

interface Props {
  loanId?: string;
  /** Of the page that shows until the loan is there. */
  title: string;
  children: (loan: MortgageLoan) => ReactNode;
}

/** Renders a screen once its loan has loaded. */
export function WithLoan({ loanId, title, children }: Props) {
  const returnToRent = useReturnToRent();
  const { loan, loansQuery } = useMortgageLoan(loanId);
  if (loan) return children(loan);
  const notFound = (
    <EmptyState
      icon="house-dollar-coin-regular"
      title="We couldn’t find this loan"
      text="Choose your loan on the Rent tab."
      action={{ label: 'Go to Rent', onPress: returnToRent }}
    />
  );
  return (
    <Page title={title}>
      <MissingRecord query={loansQuery} errorTitle="We couldn’t load your loan" empty={notFound} />
    </Page>
  );
}
