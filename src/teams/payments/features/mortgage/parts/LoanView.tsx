import { usePaymentOutage } from '@app/shared/home/use-payment-outage';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { ReactNode } from 'react';
import { useRentAccount } from '../../../parts/use-rent-account';
import { UWM_PHONE } from '../texts';
import { hasAmountDue, type Loan, type LoanInfo, lacksAmountDue, useLoan } from '../use-loan';

interface Status {
  isError: boolean;
  error?: unknown;
  refetch: () => unknown;
}

interface NotLoadedProps {
  title: string;
  /** The requests that the page waits for. */
  queries: Status[];
  loading?: ReactNode;
}

export function LoanNotLoaded({ title, queries, loading = <LoadingRowGroup /> }: NotLoadedProps) {
  const failed = queries.filter(({ isError }) => isError);
  return (
    <Page title={title}>
      {failed.length === 0 ? (
        loading
      ) : (
        <ErrorState
          title="We couldn’t load your loan"
          text="Please try again in a moment."
          onRetry={() => Promise.all(failed.map(({ refetch }) => refetch()))}
          error={failed.find(({ error }) => error)?.error}
        />
      )}
    </Page>
  );
}

export function LoanUnavailable({ title, heading, text }: { title: string; heading: string; text: string }) {
  const returnToRent = useReturnToRent();
  return (
    <Page title={title}>
      <EmptyState
        icon="house-line-regular"
        title={heading}
        text={text}
        action={{ label: 'Got it', onPress: returnToRent }}
      />
    </Page>
  );
}

export const LoanNotPayable = ({ title }: { title: string }) => (
  <LoanUnavailable
    title={title}
    heading="This loan can’t be paid in the app"
    text={`Call UWM Customer Care at ${UWM_PHONE} for help with this loan.`}
  />
);

const NO_HOME = { heading: 'Choose your home first', text: 'You can choose or add it on the Rent tab.' };
const NO_MORTGAGE = {
  heading: 'This home has no UWM mortgage',
  text: 'Switch to the home with your UWM mortgage to manage its loan.',
};

interface Props<Known> extends Omit<NotLoadedProps, 'queries'> {
  /** Renders the whole page. */
  children: (loan: Known) => ReactNode;
}

/** Loads the current home's loan for a screen, which may have been opened by a link. */
export function LoanInfoView({ children, ...page }: Props<LoanInfo>) {
  const { home, isLoading, hasFailed, error, retry } = useRentAccount();
  const loan = useLoan({ isFresh: true });
  if (loan.currentData) return children(loan.currentData);
  if (!isLoading && !hasFailed && !home?.loanUuid && !home?.isMortgage) {
    return <LoanUnavailable title={page.title} {...(home ? NO_MORTGAGE : NO_HOME)} />;
  }
  return <LoanNotLoaded {...page} queries={[loan, { isError: hasFailed, error, refetch: retry }]} />;
}

/** The same for a screen about the next payment, which needs to know what is due. */
export function LoanView({ children, ...page }: Props<Loan>) {
  const query = useLoan();
  return (
    <LoanInfoView {...page}>
      {(loan) => {
        if (hasAmountDue(loan)) return children(loan);
        return lacksAmountDue(loan) ? (
          <LoanNotLoaded {...page} queries={[query]} />
        ) : (
          <LoanNotPayable title={page.title} />
        );
      }}
    </LoanInfoView>
  );
}

/** The same for a form that pays. An older version of the app may be kept from it. */
export function LoanFormView({ children, ...page }: Props<Loan>) {
  const outage = usePaymentOutage();
  return (
    <LoanView {...page}>
      {(loan) =>
        outage.isOutage ? (
          <LoanUnavailable title={page.title} heading={outage.title} text={outage.description} />
        ) : (
          children(loan)
        )
      }
    </LoanView>
  );
}
