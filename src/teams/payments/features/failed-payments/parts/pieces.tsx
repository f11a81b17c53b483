/*
 * Supplies the building blocks that the failed-payment screens share. FailedPaymentGate looks a
 * payment up by id and hands it to its render function only while it waits for a retry; otherwise
 * it settles on one of two empty states, picked by isKnownAsSettled. The remaining parts are
 * display only: they take values through props and keep no state of their own, so selection and
 * navigation stay with the screens. Amounts in sentences come from describePayment, which reads
 * the debit and not what a retry collects.
 */
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { SummaryRow } from '@app/teams/payments/parts/SummaryList';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { isPendingRetry } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PaymentQueryView } from '../../payment-history/parts/PaymentQueryView';
import { usePaymentQuery } from '../../payment-history/use-payments-query';
import { useRefreshAfterRetry, useRetryCountdownLabel, useSpokenRetryCountdown } from '../countdown';
import { debitCentsOf, isKnownAsSettled } from '../rules';

/**
 * Shows the time left as text, with a separate wording for screen readers. All three hooks run
 * before the early return, because React needs the same hooks in the same order on each render;
 * useRefreshAfterRetry therefore also runs when no label is shown.
 */
export function RetryCountdown({ retryAt }: { retryAt?: string }) {
  const label = useRetryCountdownLabel(retryAt);
  const spoken = useSpokenRetryCountdown(retryAt);
  useRefreshAfterRetry(retryAt);
  if (!label) return null;
  return (
    <Secondary.Xs tabular role="timer" aria-label={spoken}>
      {label}
    </Secondary.Xs>
  );
}

/**
 * The onPress handler comes from a hook that runs while this renders. Use it as an element,
 * <NothingToResolve />, and don't call it as a function inside a condition, or the caller's hook
 * order would change.
 */
export const NothingToResolve = () => (
  <EmptyState
    icon="check-circle-regular"
    title="Nothing to resolve"
    text="There’s no failed payment here that needs your attention."
    action={{ label: 'Back to Rent', onPress: useReturnToRent() }}
  />
);

/**
 * Stands in for NothingToResolve when the status isn't known to be settled, so that a member isn't
 * told that all is well on a guess.
 */
export const UnknownStanding = () => (
  <EmptyState
    icon="info-regular"
    title="We can’t show this payment’s status"
    text="Update the app, or contact us to find out whether it went through."
    action={{ label: 'Back to Rent', onPress: useReturnToRent() }}
  />
);

interface GateProps {
  paymentId: string;
  /**
   * Called during the gate's render with a payment that passed isPendingRetry, so a step needs no
   * check for missing data. Hooks belong in the screen around the gate, since this function is
   * skipped whenever the gate shows something else.
   */
  children: (payment: PaymentHistoryItem) => ReactNode;
}

/** Renders a step of the flow only for a payment that still waits for a retry. */
export function FailedPaymentGate({ paymentId, children }: GateProps) {
  const query = usePaymentQuery(paymentId);
  // isFetching plays no part in this test: a refetch that leaves a waiting payment in place keeps
  // the step on screen. Once the data says that the payment no longer waits, the step is replaced
  // by the page below.
  if (query.currentData && isPendingRetry(query.currentData)) return children(query.currentData);
  return (
    <Page title="Failed payment">
      {/* The bank may have declined the debit since an older answer, which also stays after a failed request. */}
      <PaymentQueryView query={query.isFetching || query.isError ? { ...query, currentData: undefined } : query}>
        {(payment) => (isKnownAsSettled(payment) ? <NothingToResolve /> : <UnknownStanding />)}
      </PaymentQueryView>
    </Page>
  );
}

interface OptionCardProps<Option> {
  option: Option;
  title: string;
  isSelected: boolean;
  onSelect: (option: Option) => void;
  /**
   * Shown only while the card is selected.
   */
  children?: ReactNode;
}

/**
 * The card is controlled: a press on the row passes its own option to onSelect, and the look
 * changes only when the parent sends a new isSelected.
 */
export function OptionCard<Option>({ option, title, isSelected, onSelect, children }: OptionCardProps<Option>) {
  return (
    <Box
      bg="element/background/surface"
      radius="radius-lg"
      borderWidth="stroke-xs"
      borderColor={isSelected ? 'element/foreground/content/on-surface' : 'element/foreground/contour/divider'}
      px="padding-3xl"
    >
      <InteractiveRow
        leading={<Radio isSelected={isSelected} accessibilityLabel={title} />}
        middle={<Strong.Xs numberOfLines={2}>{title}</Strong.Xs>}
        onPress={() => onSelect(option)}
      />
      {isSelected && (
        <Box gap="between-md" pb="padding-3xl">
          {children}
        </Box>
      )}
    </Box>
  );
}

export const DetailRow = ({ iconToken, text }: { iconToken: IconToken; text: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md">
    <Thumbnail icon={iconToken} size="sm" hasHighlight />
    <Secondary.Sm style={styles.fill}>{text}</Secondary.Sm>
  </Box>
);

interface SummaryProps {
  /**
   * Each label doubles as the React key, so labels must differ within one summary.
   */
  summaryRows: { label: string; value: string }[];
  paymentMethod?: { label: string; primaryText: string; secondaryText?: string };
}

export const PaymentRetrySummaryBlock = ({ summaryRows, paymentMethod }: SummaryProps) => (
  <Box bg="element/background/container" radius="radius-lg" p="padding-4xl" gap="between-lg">
    {summaryRows.map((row) => (
      <SummaryRow key={row.label} {...row} embedded />
    ))}
    {paymentMethod && (
      <SummaryRow
        embedded
        label={paymentMethod.label}
        customValue={
          <Box alignItems="flex-end">
            <Strong.Xs>{paymentMethod.primaryText}</Strong.Xs>
            {paymentMethod.secondaryText ? <Secondary.Sm>{paymentMethod.secondaryText}</Secondary.Sm> : null}
          </Box>
        }
      />
    )}
  </Box>
);

/**
 * With chargedCents 9500, amountCents 10000 and the recipient "Oak Court", the 9500 is formatted
 * and " payment to Oak Court" follows. A missing or empty recipient name leaves just the amount
 * and " payment".
 */
export const describePayment = (payment: PaymentHistoryItem) =>
  `${formatOptionalCents(debitCentsOf(payment))} payment${payment.recipientName ? ` to ${payment.recipientName}` : ''}`;

/**
 * Lets the text take the width left beside the thumbnail, so long text wraps within the row.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
