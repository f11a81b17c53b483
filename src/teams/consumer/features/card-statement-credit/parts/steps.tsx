/*
 * Draws the pages for turning points into a statement credit: review, points entry, success and
 * error. Review and points entry both pass their points through useCreditValue, which fetches the
 * dollar value and runs validatePoints on it, so both apply the same limits. The caller owns the
 * saved points, the submission and the choice of page, and the pages report to it through
 * callbacks. Only the points entry has state, a draft that reaches the caller on Save.
 */
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { wholeDigits } from '@core/services/format/decimals';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { ErrorText } from '@kit/screen/ErrorText';
import { MessagePage } from '@kit/screen/MessagePage';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import type { StatementCredit } from '../requests';
import { validatePoints } from '../rules';

/**
 * Both priced pages take these, so the caller can build one object and spread it into either.
 */
interface CreditProps {
  pointsToUse: number;
  /** In dollars. */
  currentBalance: number;
  partnerId: string;
}

/**
 * Turns points into a dollar value and sorts the result into what a page can show: loading,
 * unavailable, a problem or a value. For 3,000 points worth $30 on a balance of $100, `value` is
 * 30 and `problem` is undefined. When `retry` is defined, both pages show it in place of their
 * main button, so it is held back if there is a problem that a new price wouldn't solve.
 */
function useCreditValue({ pointsToUse, currentBalance, partnerId }: CreditProps) {
  const { availablePoints } = useLoyalty();
  const { creditValue, isLoading, retry } = usePointsToCash({
    useCase: ConvertPointsUseCase.STATEMENT_CREDIT,
    pointsToUse,
    partnerId,
    skipQueryForZeroPoints: true,
  });
  // The checks on the number of points don't use the value, so their problems can show before the
  // price has arrived.
  const problem = validatePoints({ points: pointsToUse, value: creditValue, availablePoints, currentBalance });
  // Points that pass the checks should be worth something, so zero is treated as a failed price
  // and not as a credit of $0. Zero points don't end up here: they already have the problem of
  // being under the minimum.
  const isUnavailable = !isLoading && !problem && creditValue === 0;
  // `value` is undefined until there is a price to show, and callers test for that instead of for
  // zero. A problem also ends the loading state, so the page gives its reason without waiting for
  // a price.
  return {
    availablePoints,
    value: isLoading || isUnavailable ? undefined : creditValue,
    isUnavailable,
    isLoading: isLoading && !problem,
    retry: problem ? undefined : retry,
    problem: isUnavailable ? 'We couldn’t get the value of your points.' : problem,
  };
}

/**
 * Stands where the confirm or save button would be, so there is nothing to press that would go
 * ahead without a price.
 */
const PriceAgain = ({ problem, onRetry }: { problem?: string; onRetry: () => void }) => (
  <>
    <ErrorText>{problem}</ErrorText>
    <Button content="Try again" size="large" behavior="fill" onPress={onRetry} />
  </>
);

interface ReviewProps extends CreditProps {
  isSubmitting: boolean;
  /** Gets the dollar value that was shown. */
  onRedeem: (value?: number) => void;
  onEditPoints: () => void;
  onCloseTap: () => void;
}

/**
 * Shows what the credit is worth and passes that same value to onRedeem, so the caller can submit
 * the figure the member saw. Editing is disabled during a submission, which keeps the points on
 * screen equal to those being sent. The balance after the credit shows only without a problem,
 * when the value can't exceed the balance: $100 less $30 gives $70, and the result doesn't drop
 * below zero.
 */
export function StatementCreditSheet({ isSubmitting, onRedeem, onEditPoints, onCloseTap, ...credit }: ReviewProps) {
  const { value, isUnavailable, problem, isLoading, retry, availablePoints } = useCreditValue(credit);
  return (
    <ReviewPage
      title="Statement credit"
      testID="statement-credit"
      leave="close"
      onLeave={onCloseTap}
      total={
        <ReviewTotal
          label="Your credit"
          amount={value === undefined ? undefined : formatCardAmount(value)}
          unavailableText={isUnavailable ? 'Unavailable' : undefined}
        />
      }
      confirm={
        retry ? (
          <PriceAgain problem={problem} onRetry={retry} />
        ) : (
          <ConfirmButton
            content={`Redeem ${formatNumber(credit.pointsToUse)} points`}
            offReason={problem}
            isLoading={isSubmitting || isLoading}
            onPress={() => onRedeem(value)}
          />
        )
      }
    >
      <RowGroup>
        <LinkRow
          icon="coins-regular"
          title="Edit points"
          note={`You have ${formatNumber(availablePoints)} points`}
          isDisabled={isSubmitting}
          onPress={onEditPoints}
        />
      </RowGroup>
      <Box>
        <ValueLine label="Card balance" value={formatCardAmount(credit.currentBalance)} />
        {!problem && value !== undefined && (
          <ValueLine label="Balance after credit" value={formatCardAmount(credit.currentBalance - value)} />
        )}
      </Box>
      <Secondary.Xs>A statement credit lowers your card balance. Redemptions can’t be undone.</Secondary.Xs>
    </ReviewPage>
  );
}

interface EditProps extends CreditProps {
  /**
   * Also called on leaving the page, with the points it was opened with, so going back changes
   * nothing.
   */
  onSave: (points: number) => void;
}

/**
 * Prices the draft as it is typed. The draft comes after the spread so that it overrides the saved
 * points. On the way to 3,000 the entries 3, 30 and 300 each report the minimum, and Save stays
 * off until the number passes.
 */
export function StatementCreditEditPointsSheet({ onSave, ...credit }: EditProps) {
  // Starts from the saved points and is separate from them afterwards. A draft of 0 is shown as an
  // empty field.
  const [points, setPoints] = useState(credit.pointsToUse);
  const { value, isUnavailable, problem, isLoading, retry, availablePoints } = useCreditValue({
    ...credit,
    pointsToUse: points,
  });
  return (
    <Page
      heading="How many points?"
      description={`You have ${formatNumber(availablePoints)} points.`}
      onLeave={() => onSave(credit.pointsToUse)}
      footer={
        retry ? (
          <PriceAgain problem={problem} onRetry={retry} />
        ) : (
          <Button
            content="Save"
            size="large"
            behavior="fill"
            offReason={problem}
            isLoading={isLoading}
            onPress={() => onSave(points)}
          />
        )
      }
    >
      <TextEntryWholeNumber
        label="Points"
        maxLength={9}
        autoFocus
        hasError={problem !== undefined}
        value={points ? formatNumber(points) : ''}
        onChangeText={(text) => setPoints(Number(wholeDigits(text)))}
      />
      <Box alignItems="center" gap="between-xs">
        <SpokenMessage text={value === undefined ? undefined : formatCardAmount(value)} />
        {!isUnavailable && <Strong.Lg tabular>= {value === undefined ? '…' : formatCardAmount(value)}</Strong.Lg>}
        <Secondary.Sm>Your card balance is {formatCardAmount(credit.currentBalance)}</Secondary.Sm>
      </Box>
    </Page>
  );
}

/** There is no `credit` after a gateway time-out, which counts as submitted. */
export const StatementCreditSuccessSheet = ({
  credit,
  onCloseTap,
}: {
  /**
   * Without it the page leaves out the amount and says that the credit will show up shortly.
   */
  credit?: StatementCredit;
  onCloseTap: () => void;
}) => (
  <ResultPage
    status="success"
    title="Statement credit submitted"
    amount={credit && formatCardAmount(credit.amount.amount)}
    text={credit ? `You redeemed ${formatNumber(credit.pointAmount)} points.` : 'It will show up on your card shortly.'}
    onDone={onCloseTap}
  />
);

interface ErrorProps {
  errorTitle: string;
  errorMessage: string;
  /**
   * Adds the Retry button; otherwise Close is the only button on the page.
   */
  retry?: boolean;
  isSubmitting: boolean;
  onRetry: () => void;
  onCloseTap: () => void;
}

export const StatementCreditErrorSheet = ({
  errorTitle,
  errorMessage,
  retry,
  isSubmitting,
  onRetry,
  onCloseTap,
}: ErrorProps) => (
  <MessagePage icon="warning-circle-regular" title={errorTitle} text={errorMessage}>
    {retry && <Button content="Retry" size="large" behavior="fill" isLoading={isSubmitting} onPress={onRetry} />}
    <Button content="Close" color="secondary" size="large" behavior="fill" onPress={onCloseTap} />
  </MessagePage>
);
