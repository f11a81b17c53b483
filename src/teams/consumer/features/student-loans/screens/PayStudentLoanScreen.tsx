/*
 * Lets the member choose how many points go toward one student loan and redeem them. The screen
 * finds the loan by the account id in the route and shows the form only if that loan can take a
 * payment and the loyalty user is there. The form works out its limits from the balance and the
 * points that pay it off, and keeps the choice in a draft. The chosen points then go through the
 * payment hook for a price and through the amount rule for an error, and both decide whether the
 * confirm button works.
 */
import { PointsField } from '@app/shared/loyalty/PointsField';
import { SuggestionTiles } from '@app/shared/loyalty/redemption';
import { type LiabilityAccount, useGetLiabilitiesQuery } from '@core/features/liabilities/requests';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatPoints } from '@core/services/format/amounts';
import { asDollars } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Slider } from '@kit/controls/steppers/Slider';
import { Page } from '@kit/screen/Page';
import { MissingRecord, QueryView } from '@kit/screen/QueryView';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { StackActions } from '@react-navigation/native';
import { View } from 'react-native';
import { PWP_STUDENT_LOANS_QUERY } from '../content';
import { LiabilityItem } from '../LiabilityItem';
import { LoanPaymentNotice } from '../LoanPaymentNotice';
import { getLoanAmountError, STUDENT_LOAN_TYPES } from '../rules';
import { LOAN_CHOICE, usePayStudentLoan } from '../use-pay-student-loan';

const TITLE = 'Pay with points';
const useCase = ConvertPointsUseCase.STUDENT_LOAN;

export default function PayStudentLoanScreen({ route }: ScreenProps<'PayStudentLoan'>) {
  const { navigation } = useZelkNavigation();
  const query = useGetLiabilitiesQuery({ types: STUDENT_LOAN_TYPES });
  const loan = query.currentData?.accounts.find(({ accountId }) => accountId === route.params.accountId);
  const { loyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  // The same three conditions are checked again on a fresh copy of the loan when the member pays.
  // A missing balance counts like a zero one.
  if (loan?.paymentsSupported && !loan.isPending && loan.balanceCents) {
    // The key ties the form's state to one account, so another loan starts with a new form.
    if (loyaltyUser) return <PaymentForm key={loan.accountId} loan={loan} />;
    return (
      <Page title={TITLE}>
        <QueryView
          query={{ isError: hasLoyaltyUserBasicError, error: loyaltyUserError, refetch }}
          errorTitle="We couldn’t load your points"
        />
      </Page>
    );
  }
  // A loan that can't take a payment is still shown as a row. Without a loan, the state of the
  // query is shown in its place.
  return (
    <Page title={TITLE}>
      <LoanPaymentNotice />
      {loan ? (
        <LiabilityItem liability={loan} />
      ) : (
        <MissingRecord
          query={query}
          errorTitle="We couldn’t load this loan"
          empty={
            <EmptyState
              icon="graduation-cap-regular"
              title="We couldn’t find this loan"
              action={{
                label: 'See your loans',
                // Goes back to the list if it is already in the stack, where a push would put a
                // second one on top.
                onPress: () => navigation.dispatch(StackActions.popTo('StudentLoans')),
              }}
            />
          }
        />
      )}
    </Page>
  );
}

function PaymentForm({ loan }: { loan: LiabilityAccount }) {
  const { availablePoints } = useLoyalty();
  const { data, loading: isSuggestionLoading } = useContentQuery(PWP_STUDENT_LOANS_QUERY, { useCache: true });
  const suggestion = data?.pwpStudentLoan?.options;
  // The account holds cents while the rules and the price work in dollars: 4823 becomes 48.23.
  const balance = asDollars((loan.balanceCents ?? 0) / 100);
  const payoff = useCashToPoints({ useCase, cash: balance });
  // Zero becomes undefined, meaning that the payoff isn't known. Kept as zero, it would make any
  // amount look like more than the loan needs.
  const payoffPoints = payoff.neededPoints || undefined;
  // With 20,000 points available and a payoff of 8,770 the limit is 8,770; with 5,000 available it
  // is 5,000. While the payoff is unknown, only the available points limit it.
  const maxPoints = Math.min(availablePoints, payoffPoints ?? availablePoints);
  // The account id in the key keeps the choices for different loans apart. The shared prefix is
  // what the payment hook clears by once a payment is accepted.
  const { choice: chosen, ...kept } = useKeptChoice<number | undefined>(`${LOAN_CHOICE}:${loan.accountId}`, undefined);
  // A suggestion of 10,000 with a limit of 8,770 preselects 8,770. Without a suggestion nothing is
  // preselected.
  const preselected = Math.min(suggestion?.max ?? 0, maxPoints);
  // Stays as first shown: points that come in meanwhile must not raise what the next press redeems.
  if (chosen === undefined && suggestion && !payoff.isLoading) kept.adjust(preselected);
  // A chosen zero stays zero, since only undefined falls back to the preselected amount.
  const points = chosen ?? preselected;
  // The limit passed here doesn't restrict the payment. The hook only reports whether the member
  // redeemed the maximum.
  const { dollars, hasPriceError, priceError, retryPrice, isPricing, pay, isSubmitting, failure } = usePayStudentLoan(
    loan,
    points,
    maxPoints,
  );
  const error = getLoanAmountError(points, { availablePoints, balance, payoffPoints, dollars });
  // The tiles, the field and the slider all change the amount through here. Ignoring them during a
  // submission keeps the points on screen equal to those being sent.
  const setPoints = (next: number) => {
    if (!isSubmitting) kept.choose(next);
  };
  // An error from the amount rule is shown before a failed price, and that before the hint to
  // choose more points. The field accepts amounts above the limit so that the rule can explain
  // them, which is why the slider's value is capped separately. The balance after payment stops at
  // zero: $48.235 toward $48.23 would otherwise leave a negative rest.
  return (
    <ReviewPage
      title={TITLE}
      total={
        <ReviewTotal
          label={`Toward ${loan.name}`}
          amount={dollars === undefined ? undefined : toCurrencyString(dollars)}
          unavailableText={hasPriceError ? 'Unavailable' : undefined}
        />
      }
      confirm={
        <ConfirmButton
          content={`Redeem ${formatPoints(points)} points`}
          offReason={
            error ?? ((hasPriceError && 'Try again to price your points') || (!dollars && 'Choose more points'))
          }
          error={failure}
          // Until then the suggested amount may still change by itself.
          isLoading={isSubmitting || isPricing || payoff.isLoading || (chosen === undefined && isSuggestionLoading)}
          onPress={pay}
        />
      }
    >
      <LoanPaymentNotice />
      {hasPriceError && <ErrorState title="We couldn’t price your points" onRetry={retryPrice} error={priceError} />}
      {isSuggestionLoading && <Skeleton height={64} />}
      {suggestion && (
        <SuggestionTiles suggestion={suggestion} pointsToUse={points} setPointsToUse={setPoints} useCase={useCase} />
      )}
      <PointsField
        points={points}
        onPointsChange={setPoints}
        shouldRejectPointsChange={(next) => next > 9_999_999}
        helperText={`${formatPoints(availablePoints)} points available`}
      />
      {maxPoints > 0 && (
        <Slider
          value={Math.min(points, maxPoints)}
          max={maxPoints}
          step={50}
          onValueChange={setPoints}
          accessibilityLabel="Amount to redeem"
          accessibilityValueText={`${formatPoints(points)} points`}
        />
      )}
      <View>
        <ValueLine label="Loan balance" value={toCurrencyString(balance)} />
        <ValueLine
          label="Balance after payment"
          value={dollars === undefined ? '—' : toCurrencyString(Math.max(0, balance - dollars))}
        />
        <ValueLine label="Points left after" value={formatPoints(Math.max(0, availablePoints - points))} />
      </View>
      <Secondary.Xs>Redemptions are final and don’t replace your regular monthly payment.</Secondary.Xs>
    </ReviewPage>
  );
}
