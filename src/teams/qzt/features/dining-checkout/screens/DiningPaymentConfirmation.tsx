/*
 * Renders what the route params say about a check: a full receipt for whoever paid, or a short
 * word that nothing is left to pay. Nothing is fetched for the receipt itself; its lines are
 * derived from the params. The rating state is held here rather than in the rating section,
 * because the footer needs it too: it swaps "Done" for "Send rating" as soon as a rating is begun.
 */
import { useReceiptRead } from '@app/teams/platform/features/submission/use-receipt-read';
import { formatCardName } from '@core/features/wallet/method-names';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Amount } from '@kit/typography/Amount';
import { View } from 'react-native';
import { type DiningConfirmation, nameSubmission } from '../confirmation';
import { CheckoutSuccessHeader } from '../parts/CheckoutSuccessHeader';
import { RideAfterMeal } from '../parts/RideHome';
import { LineItem } from '../parts/receipt';
import { useVisitRating, VisitRating } from '../rating';

/**
 * Builds the lines in the order they are shown. The labels also serve as React keys, so no two
 * lines may share one.
 */
function receiptOf(paid: DiningConfirmation): [label: string, value: string][] {
  const { total, tip, credit, pointsUsed = 0, zelkCashUsed = 0, amountDue, ridePriceCents = 0 } = paid;
  // The ride has no line here, so its price is taken off what was paid: 9000 paid with a ride of
  // 2500 leaves 6500 for the card line.
  const cardCents = paid.amountPaid - ridePriceCents;
  const card = paid.cardName ?? formatCardName(paid.cardNetwork, paid.cardLastFour);
  // A value of false marks a line to drop. Check, tip and total stay even at zero. Credit is
  // multiplied by 100 because it isn't in cents like the other amounts: a credit of 5 becomes
  // -500.
  const lines: [string, string | false][] = [
    [paid.isSplitCheck || amountDue > 0 ? 'Your share of the check' : 'Check', formatCents(total - tip)],
    ['Tip', formatCents(tip)],
    ['Total', formatCents(total)],
    ['Dining credit', credit > 0 && formatCents(-credit * 100)],
    ['Points used', pointsUsed > 0 && formatNumber(pointsUsed)],
    ['Zelk Cash', zelkCashUsed > 0 && formatCents(-zelkCashUsed)],
    [card, cardCents > 0 && formatCents(cardCents)],
    ['Left for your table', amountDue > 0 && formatCents(amountDue)],
  ];
  // Compares with false and narrows the type, so that the result holds only pairs of strings.
  return lines.filter((line): line is [string, string] => line[1] !== false);
}

/** The receipt of a restaurant's check, or the word that someone else has paid it. */
export default function DiningPaymentConfirmation() {
  const paid = useRouteParams<'DiningPaymentConfirmation'>();
  const { newTheme } = useZelkTheme();
  const leave = useGoBack();
  const { checkId, merchantName, amountDue, estimatedPointsEarned, visitId } = paid;
  // Only a missing value means that someone else paid; a payment that used 0 points still counts
  // as the member's own.
  const hasPaid = paid.pointsUsed !== undefined;
  // Hooks can't be called conditionally, so this runs without a visit id too; the rating section
  // below is then left out.
  const rating = useVisitRating(visitId);
  // The name has to match the one usePayCheck submits under, which is built from the same check
  // id.
  useReceiptRead(nameSubmission(checkId));

  // Whether the member paid is asked first, since an amount still due only matters to someone who
  // paid a share.
  function describe(): string {
    if (!hasPaid) return 'There’s nothing left for you to pay.';
    if (amountDue > 0) return 'Your share is paid. The rest is up to your table.';
    return 'You can get up and go when you’re ready.';
  }

  return (
    <Page
      testID="dining-confirmation"
      leave="close"
      onLeave={leave}
      footer={
        // Beside "Done", a button further down the page would be missed and the rating lost.
        rating.isBegun ? (
          <>
            <ErrorText>{rating.error}</ErrorText>
            <Button
              content="Send rating"
              size="large"
              behavior="fill"
              isLoading={rating.isSending}
              onPress={() => void rating.send()}
            />
          </>
        ) : (
          <Button content="Done" size="large" behavior="fill" onPress={leave} />
        )
      }
    >
      <CheckoutSuccessHeader
        title={hasPaid ? `Thanks for dining at ${merchantName}` : 'Your check is already paid'}
        description={describe()}
        color={newTheme.color['validation/foreground/content/success']}
      />
      {hasPaid && (
        <>
          <Box alignItems="center">
            <Amount>{formatCents(paid.total)}</Amount>
          </Box>
          <Card layout="dense" shadowMode="xSmallBottom">
            <View>
              {receiptOf(paid).map(([label, value]) => (
                <LineItem key={label} label={label} value={value} />
              ))}
              {estimatedPointsEarned > 0 && (
                <LineItem label="Points you’ll earn" value={`+${formatNumber(estimatedPointsEarned)}`} />
              )}
            </View>
          </Card>
        </>
      )}
      <RideAfterMeal orderId={paid.orderId} />
      {visitId && <VisitRating rating={rating} merchantName={merchantName} />}
    </Page>
  );
}
