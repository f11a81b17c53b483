import { useSyncLoansMutation } from '@core/features/mortgage/requests';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { LoanOriginatorInformation } from '../parts/LoanOriginatorInformation';
import { LoanInfoView } from '../parts/LoanView';
import { MyLoanInfoSection } from '../parts/MyLoanInfoSection';
import { isClosedLoan } from '../rules';
import { refreshLoan } from '../submissions';
import { type LoanInfo, useOpenServicerPage } from '../use-loan';

const TITLE = 'My loan';

const ACTIONS = [
  { intent: 'documents', icon: 'receipt-regular', title: 'Documents', note: 'Statements and tax forms' },
  { intent: 'payoff', icon: 'bank-regular', title: 'Payoff', note: 'See what it takes to pay off your loan' },
  { intent: 'securemessaging', icon: 'chat-circle-regular', title: 'Messages', note: 'Write to UWM securely' },
  { intent: 'accountsettings', icon: 'gear-regular', title: 'Loan settings', note: 'Contact details and paperless' },
] as const;

const Placeholder = () => (
  <Box gap="between-md">
    {[40, 40, 60].map((height, index) => (
      <Skeleton key={index} height={height} borderRadius={16} duration={1500} enableTranslate={false} />
    ))}
  </Box>
);

function MyLoan({ loanId, balance, details }: LoanInfo) {
  const { openServicerPage, isOpening } = useOpenServicerPage();
  const [syncLoans] = useSyncLoansMutation();
  const isClosed = isClosedLoan(details.status);
  return (
    <Page title={TITLE} onRefresh={() => syncLoans({ loanId }).then(refreshLoan)}>
      <MyLoanInfoSection loanId={details.loanNumber} loanBalance={balance} loanDetails={details} />
      <RowGroup title="Manage with UWM">
        {ACTIONS.filter(({ intent }) => intent !== 'payoff' || !isClosed).map(({ intent, ...row }) => (
          <LinkRow key={intent} {...row} isExternal isDisabled={isOpening} onPress={() => openServicerPage(intent)} />
        ))}
      </RowGroup>
      <LoanOriginatorInformation originator={details.originator} />
    </Page>
  );
}

export default function MyLoanScreen() {
  return (
    <LoanInfoView title={TITLE} loading={<Placeholder />}>
      {(loan) => <MyLoan {...loan} />}
    </LoanInfoView>
  );
}
