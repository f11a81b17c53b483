import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { invalidateLoan } from '@core/features/mortgage/requests';
import { setSelectedMortgageUnit } from '@core/features/mortgage/state';
import { sortMortgageUnitsByRecency } from '@core/features/mortgage/units';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { isMaskedUnit } from '@core/features/unit-connection/rules';
import { selectUserUnits } from '@core/features/unit-connection/state';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import RentBenefitsBlock from '../../../parts/RentBenefitsBlock';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { usePaymentsQuery } from '../../payment-history/use-payments-query';
import { PaymentNotices, useAreNoticesLoading } from '../../payment-notices/PaymentNotices';
import { isClosedLoan } from '../rules';
import { autopaySubmission, paymentSubmission } from '../submissions';
import { useArePaymentsLoading, useLoan, useLoanId, useLoanPayableStatus } from '../use-loan';
import { MortgageBalanceBlock } from './MortgageBalanceBlock';
import { ErrorContent } from './notices';

function LoanInformationSection() {
  const { navigateTo } = useZelkNavigation();
  const details = useLoan().currentData?.details;
  if (!details) return null;
  const owed = details.principalBalance;
  return (
    <RowGroup title="Loan information">
      <LinkRow
        icon="house-line-regular"
        title="My loan"
        note={owed && `${toCurrencyString(owed.amount)} principal balance`}
        onPress={() => navigateTo('MyLoan')}
      />
      {isClosedLoan(details.status) && (
        <LinkRow
          icon="bank-regular"
          title="Have a new lender?"
          note="Add this home’s address again to pay them here"
          onPress={() => navigateTo('AddressLookup')}
        />
      )}
    </RowGroup>
  );
}

function LeasingAndLoyaltyMapArea() {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup>
      <LinkRow
        icon="map-pin-regular"
        title="Earn around your neighborhood"
        note="Restaurants, studios and more near home"
        onPress={() => navigateTo('HomeTabs', { screen: HomeTabNames.NeighborhoodHome })}
      />
    </RowGroup>
  );
}

/** Keeps the slice on the home that is shown, also when the member didn't pick it in this run of the app. */
function useSelectedMortgageHome() {
  const dispatch = useAppDispatch();
  const unitUuid = useSelector(selectUnitUuid);
  const units = useSelector(selectUserUnits);
  const homes = sortMortgageUnitsByRecency(units.map((unit) => (!isMaskedUnit(unit) && unit.isMortgage ? unit : null)));
  const home = homes.find(({ uuid }) => uuid === unitUuid) ?? homes.find((unit) => unit.defaultConnection) ?? homes[0];
  useEffect(() => {
    if (home) dispatch(setSelectedMortgageUnit(home));
  }, [dispatch, home]);
}

const FRESH_MS = MINUTE_MS;

/** The tab stays mounted for days, while scheduled payments and autopay move the loan on. */
function useRefreshOnReturn() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const readAt = useRef<number>(undefined);
  useEffect(() => {
    readAt.current ??= Date.now();
    if (!isFocused || !isAppFocused || Date.now() - readAt.current < FRESH_MS) return;
    readAt.current = Date.now();
    dispatch(invalidateLoan());
  }, [dispatch, isFocused, isAppFocused]);
}

/** Payments toward the loan have a history of their own, so most homes have none to show here. */
const OtherPayments = () =>
  usePaymentsQuery().currentData?.length === 0 ? null : <RecentPayments title="Other payments" />;

/** The Rent tab's content for a home whose mortgage UWM services. */
export default function MortgageScreen() {
  const loanId = useLoanId();
  const { isLoanNotPayable } = useLoanPayableStatus();
  const loan = useLoan();
  const areNoticesLoading = useAreNoticesLoading();
  // The loan's own block grows as it loads. While a failed one is asked for again, the page below stays.
  const arePaymentsLoading = useArePaymentsLoading();
  const isLoanLoading = loan.currentData ? arePaymentsLoading : loan.error === undefined;
  const isWaiting = useBriefWait(isLoanLoading || areNoticesLoading);
  useSelectedMortgageHome();
  useRefreshOnReturn();
  if (!loanId) {
    return (
      <ErrorContent
        heading="We couldn’t find your loan"
        message="For help, call UWM Customer Care at"
        showPhoneNumber
      />
    );
  }
  return (
    <>
      <OpenAttemptNotice
        submission={paymentSubmission(loanId)}
        noun="payment request"
        advice="Check your payment history before you pay again."
      />
      <OpenAttemptNotice
        submission={autopaySubmission(loanId)}
        noun="autopay request"
        advice="Check your autopay before you try again."
      />
      <MortgageBalanceBlock />
      {!isWaiting && (
        <>
          <LoanInformationSection />
          {/* These are about other housing payments. Above the loan they would read as its own. */}
          <PaymentNotices />
          <OtherPayments />
          {!isLoanNotPayable && <RentBenefitsBlock />}
          <LeasingAndLoyaltyMapArea />
        </>
      )}
    </>
  );
}
