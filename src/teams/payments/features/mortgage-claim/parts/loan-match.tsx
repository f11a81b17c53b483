import { useGetContactMatchQuery } from '@core/features/mortgage/requests';
import type { MortgageLoanMatch } from '@core/features/mortgage/types';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { LoanMatchEvents, trackLoanMatchClick, trackLoanMatchView } from '../events';
import { formatOonAddress } from '../rules';
import { useAddressLoanMatchDismiss, useLoanMatchContinue } from '../use-loan-match';

interface MatchProps {
  match: MortgageLoanMatch;
}

const LenderRow = ({ match: { lenderName, loanNumberLastFour } }: MatchProps) => (
  <ItemRow icon="bank-regular" title={lenderName} note={loanNumberLastFour && `Loan ••••${loanNumberLastFour}`} />
);

export const LoanMatchCard = ({ match }: MatchProps) => (
  <RowGroup>
    <LenderRow match={match} />
    {match.propertyAddress && (
      <ItemRow mask="note" icon="house-regular" title="Property" note={formatOonAddress(match.propertyAddress)} />
    )}
  </RowGroup>
);

/** The heading above it already names the address. */
export const AddressLoanMatchCard = ({ match }: MatchProps) => (
  <RowGroup>
    <LenderRow match={match} />
  </RowGroup>
);

export const LoanMatchContent = ({ match }: MatchProps) => (
  <Box gap="between-md">
    <Heading.Md>Great news! The information you provided matches an existing UWM mortgage.</Heading.Md>
    <Secondary.Sm>
      {`We found a mortgage linked to ${match.lenderName}. Please review the details below to confirm this is your mortgage.`}
    </Secondary.Sm>
    <LoanMatchCard match={match} />
  </Box>
);

export const AddressLoanMatchContent = ({ match }: MatchProps) => (
  <Box gap="between-md">
    <Thumbnail icon="house-plus-regular" />
    <Heading.Md mask>{`We found a loan for ${match.propertyAddress?.line1 || match.lenderName}`}</Heading.Md>
    <Secondary.Sm>
      If this is your loan, connect to pay your mortgage and earn points and rewards with every on-time digital payment.
    </Secondary.Sm>
    <AddressLoanMatchCard match={match} />
  </Box>
);

interface SheetProps {
  source: 'contact-match' | 'address-match';
  isDismissed: boolean;
  /** The member said that the loan isn't theirs. */
  onDismiss?: () => void;
  children: ReactNode;
}

/** Opens by itself, once for each time it is mounted. */
export function LoanMatchSheet({ source, isDismissed, onDismiss, children }: SheetProps) {
  const { isContinuing, continueToConnect } = useLoanMatchContinue();
  const [isClosed, setClosed] = useState(false);
  const show = useIsFocused() && !isDismissed && !isClosed;
  useEffect(() => {
    if (show) trackLoanMatchView(LoanMatchEvents.VIEW, source);
  }, [show, source]);

  function answer(code: string, next?: () => void) {
    trackLoanMatchClick(code, source);
    setClosed(true);
    next?.();
  }

  return (
    <SheetDialog show={show} close={() => setClosed(true)} accessibilityLabel="We found a loan">
      <Box gap="between-xl" pt="padding-4xl">
        {children}
        <Box gap="between-sm">
          <Button
            content="Connect my loan"
            size="large"
            behavior="fill"
            isLoading={isContinuing}
            onPress={() => answer(LoanMatchEvents.CONNECT, continueToConnect)}
          />
          <Button
            content="This isn’t my loan"
            treatment="ghost"
            behavior="fill"
            onPress={() => answer(LoanMatchEvents.DISMISS, onDismiss)}
          />
        </Box>
      </Box>
    </SheetDialog>
  );
}

export function LoanMatchPopup() {
  const match = useGetContactMatchQuery(undefined).data?.matches?.[0];
  if (!match) return null;
  return (
    <LoanMatchSheet source="contact-match" isDismissed={false}>
      <LoanMatchContent match={match} />
    </LoanMatchSheet>
  );
}

export function AddressLoanMatchPopup({ googlePlaceId }: { googlePlaceId: string }) {
  const match = useGetContactMatchQuery({ googlePlaceId }).currentData?.matches?.[0];
  const { isDismissed, dismiss } = useAddressLoanMatchDismiss(match?.id);
  if (!match) return null;
  return (
    <LoanMatchSheet source="address-match" isDismissed={isDismissed} onDismiss={dismiss}>
      <AddressLoanMatchContent match={match} />
    </LoanMatchSheet>
  );
}
