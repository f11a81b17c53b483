/*
 * Shows what is owed on a card to its owner, and what is left to spend to an authorized user. The
 * owner's block reads the account, puts notices of delinquency and open requests first, and lists
 * the amounts below, with placeholders until the account is there. The authorized user's block
 * needs only the limits that come with the card, plus the delinquency state for a frozen account.
 * BalanceLine and SpendingLimitProgress leave themselves out when they have nothing to show.
 */
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { DelinquencyBanner, useDelinquency } from '@app/shared/wallet/delinquency';
import { OpenTransferNotice } from '@app/teams/consumer/features/balance-transfer/parts/OpenTransferNotice';
import { CardPaymentRows, OpenPaymentNotice } from '@app/teams/consumer/features/card-payment/parts/CardPaymentRows';
import { OpenCreditNotice } from '@app/teams/consumer/features/card-statement-credit/parts/OpenCreditNotice';
import { delinquencyOf, dueDateOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardAccount } from '@core/features/zelk-card/types';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Row } from '@kit/layout/Row';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { CardBlockProps } from '../blocks';

interface BalanceLineProps {
  label: string;
  /** A number is dollars. Without a value the line is left out. */
  value?: number | string;
  /**
   * Sets the line in stronger type and drops the dashed leader.
   */
  isTotal?: boolean;
  isLoading?: boolean;
}

export function BalanceLine({ label, value, isTotal, isLoading }: BalanceLineProps) {
  // A value of 0 is still shown, as only undefined hides the line. While loading, the line stays
  // and shows a placeholder instead.
  if (!isLoading && value === undefined) return null;
  const [Name, Value] = isTotal ? [Strong.Xxs, Label.Md] : [Secondary.Sm, Secondary.Sm];
  return (
    // A phone's reader says both at one stop.
    <Row accessible={!isLoading} style={styles.line}>
      <Name style={styles.label}>{label}</Name>
      <Box flex={1} borderColor="element/foreground/contour/outline-alternate" style={!isTotal && styles.leader} />
      {isLoading ? (
        <Skeleton width={80} height={16} borderRadius={4} />
      ) : (
        <Value mask tabular style={styles.end}>
          {typeof value === 'number' ? formatCardAmount(value) : value}
        </Value>
      )}
    </Row>
  );
}

/**
 * Gives the text of the "Payment due" line, or undefined to leave the line out when there is no
 * account or no due date.
 */
function dueText(account: CardAccount | undefined): string | undefined {
  if (!account?.paymentDueDate) return undefined;
  // Must come before the date, or a missed payment could be shown as an ordinary day to pay by.
  if (delinquencyOf(account).showDueDateOverdue) return 'Overdue';
  const dueDate = dueDateOf(account);
  if (dueDate) return formatCalendarDate(dueDate, 'MMM D');
  // Reached when the account has a due date but dueDateOf gives none. With 120 dollars left on the
  // statement it says "Minimum paid", with 0 "Nothing due".
  return account.remainingStatementBalance.amount > 0 ? 'Minimum paid' : 'Nothing due';
}

/**
 * Shared by the loaded and the failed state, so that a payment, credit or transfer under way can
 * be seen even when the balance can't.
 */
const OpenNotices = ({ cardId }: { cardId: string }) => (
  <>
    <OpenPaymentNotice cardId={cardId} />
    <OpenCreditNotice cardId={cardId} />
    <OpenTransferNotice cardId={cardId} />
  </>
);

export function CardSummaryBlock({ card: { cardId } }: CardBlockProps) {
  const { navigateTo } = useZelkNavigation();
  const { currentData: account, isError, error, isFetching, refetch } = useCardAccount(cardId);
  // Coming back, for instance from the payment screen, must not leave the old balance standing.
  useRefetchOnReturn(refetch);
  // Only a failure without any account replaces the block. If a later read fails, the amounts
  // already held stay on the page.
  if (!account && isError)
    return (
      <Box gap="between-sm">
        <OpenNotices cardId={cardId} />
        <ErrorState title="We couldn’t load your balance" onRetry={refetch} isRetrying={isFetching} error={error} />
      </Box>
    );
  const isLoading = !account;
  // The minimum payment gets no loading flag and turns 0 into undefined, so its line appears only
  // once an amount is known to be due. The other lines hold their places from the start.
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-sm" testID="card-summary">
        {account && <DelinquencyBanner account={account} />}
        <OpenNotices cardId={cardId} />
        <Row style={styles.line}>
          <Box>
            <Secondary.Xs>Card balance</Secondary.Xs>
            {account ? (
              <Strong.Lg mask tabular>
                {formatCardAmount(account.currentBalance.amount)}
              </Strong.Lg>
            ) : (
              <Skeleton width={110} height={30} />
            )}
          </Box>
          <Box style={styles.end}>
            <Button content="Pay" size="small" onPress={() => navigateTo('CardPaymentScreen', { cardId })} />
          </Box>
        </Row>
        <BalanceLine label="Available credit" value={account?.availableCredit?.amount} isLoading={isLoading} />
        <BalanceLine
          label="Left on statement"
          value={account?.remainingStatementBalance.amount}
          isLoading={isLoading}
        />
        <BalanceLine label="Payment due" value={dueText(account)} isLoading={isLoading} />
        <BalanceLine label="Minimum payment" value={account?.minimumPaymentDue.amount || undefined} isTotal />
        <CardPaymentRows cardId={cardId} />
      </Box>
    </Card>
  );
}

interface SpendingLimitProps {
  isLoading?: boolean;
  limit?: number;
  available?: number;
}

/**
 * Shows the used share of a monthly limit. With a limit of 500 and 125 available, the bar stands
 * at 375 / 500, or 0.75.
 */
export function SpendingLimitProgress({ isLoading, limit, available }: SpendingLimitProps) {
  if (isLoading) {
    return (
      <Box gap="between-sm">
        <Skeleton height={10} borderRadius={5} />
        <Row justifyContent="space-between">
          <Skeleton width={100} height={16} />
          <Skeleton width={100} height={16} />
        </Row>
      </Box>
    );
  }
  // No limit and a limit of 0 are treated alike. This also keeps the division below from dividing
  // by zero.
  if (!limit) return null;
  // An available amount of 0 goes on to the bar, which is then full. Only a missing one leaves the
  // limit as plain text.
  if (available === undefined) return <Secondary.Xs>{formatCardAmount(limit)} monthly limit</Secondary.Xs>;
  return (
    <Box gap="between-sm">
      <ProgressBar
        progress={(limit - available) / limit}
        color="element/background/inverse/inverse-container"
        accessibilityLabel="Monthly limit used"
        style={styles.track}
      />
      <Row justifyContent="space-between" style={styles.line}>
        <Secondary.Xs>{formatCardAmount(available)} available</Secondary.Xs>
        <Secondary.Xs>{formatCardAmount(limit)} monthly limit</Secondary.Xs>
      </Row>
    </Box>
  );
}

export function AuthorizedUserCardSummaryBlock({ card }: CardBlockProps) {
  // The freeze meant here comes from the account's delinquency, which the authorized user can't
  // settle, so the banner points to the owner.
  const isAccountFrozen = useDelinquency(card.cardId).cardOverlay === 'frozen';
  return (
    <>
      {isAccountFrozen && (
        <NotificationBanner
          type="negative"
          leftIconName="lock-regular"
          title="This account is frozen"
          description="You can’t use your card until its owner gets the account restored."
        />
      )}
      <SpendingLimitProgress limit={card.monthlyLimit?.amount} available={card.monthlyAvailable?.amount} />
    </>
  );
}

const styles = StyleSheet.create({
  /** With larger text, what has no room beside its label goes below. */
  line: { columnGap: 8, flexWrap: 'wrap' },
  label: { flexShrink: 1 },
  end: { marginLeft: 'auto' },
  leader: { borderBottomWidth: 1, borderStyle: 'dashed', marginTop: 6 },
  track: { height: 12, borderRadius: 6 },
});
