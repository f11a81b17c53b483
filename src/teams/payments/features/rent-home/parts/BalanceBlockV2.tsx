import { useAutopayObstacle } from '@app/shared/home/use-method-obstacle';
import { useAutopayDate, useMayRunToday } from '@app/shared/home/use-next-run';
import { usePaymentButtons, useProcessingPaymentsTotal } from '@app/shared/home/use-payment-buttons';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { selectCurrentAutopay } from '@core/features/autopay/selectors';
import { MISSING_VALUE } from '@core/features/invoices/rules';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectLedger, selectPendingPaymentsTotal } from '@core/features/pay-rent/selectors';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget, type PressTargetProps } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { SplitRow } from '@kit/layout/SplitRow';
import { ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Amount } from '@kit/typography/Amount';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { autopayNote, type DueNote, dueNote } from '../rules';
import { PayRentWithCashV2 } from './PayRentWithCashV2';

const TONES: Record<DueNote['tone'], ColorToken> = {
  calm: SECONDARY_COLOR,
  soon: 'validation/foreground/content/warning',
  late: 'validation/foreground/content/error',
};

/** More lines than this would push the pay button off the screen. */
const LINES_SHOWN = 3;

const strip = {
  px: 'padding-3xl',
  py: 'padding-lg',
  gap: 'between-sm',
  flexDirection: 'row',
  alignItems: 'center',
} as const;

/** A strip across the card's top edge for what stands in the way. */
export const PendingItemBlock = (props: BoxProps) => (
  <Box bg="element/background/container-low" {...strip} {...props} />
);

/** The same for what is on its way. */
export const PendingItemBlockV2 = (props: BoxProps) => (
  <Box bg="action/background/primary-container" {...strip} {...props} />
);

/** A small way on at the end of such a strip. */
export const TouchableBadge = ({ content, ...press }: { content: string } & PressTargetProps) => (
  <PressTarget reach={10} style={styles.badge} pressedStyle={styles.pressed} {...press}>
    <Label.Sm weight="emphasis" underline>
      {content}
    </Label.Sm>
  </PressTarget>
);

function Paused() {
  const { paymentDisabled } = usePaymentButtons();
  if (!paymentDisabled) return null;
  return (
    <PendingItemBlock role="status">
      <Icon token="pause-regular" size="content-xs" />
      <Label.Sm style={styles.fills}>Payments are paused</Label.Sm>
    </PendingItemBlock>
  );
}

function OnItsWay() {
  const pendingTotal = useSelector(selectPendingPaymentsTotal);
  const { processingTotal } = useProcessingPaymentsTotal();
  const { navigateTo } = useZelkNavigation();
  const total = pendingTotal + processingTotal;
  if (total <= 0) return null;
  return (
    <PendingItemBlockV2 role="status">
      <Icon token="clock-regular" size="content-xs" />
      <SplitRow
        style={styles.fills}
        end={
          <TouchableBadge
            content="View"
            aria-label="View pending payment"
            onPress={() => navigateTo('PaymentHistory')}
          />
        }
      >
        <Label.Sm>{`${toCurrencyString(total)} is on its way to your property`}</Label.Sm>
      </SplitRow>
    </PendingItemBlockV2>
  );
}

function BalanceDueRowV2() {
  const { charges } = useSelector(selectLedger);
  const { totalBalanceValue } = usePaymentButtons();
  const now = useTimestamp({ every: MINUTE_MS });
  const due = totalBalanceValue > 0 ? dueNote(charges, now, totalBalanceValue) : undefined;
  return (
    <Row justifyContent="space-between" style={styles.due}>
      <Label.Sm role="heading" color={SECONDARY_COLOR} style={styles.grows}>
        Balance due
      </Label.Sm>
      {due && <Label.Sm color={TONES[due.tone]}>{due.text}</Label.Sm>}
      <PayRentWithCashV2 />
    </Row>
  );
}

/** How old the balance is. After a failed read it offers another. */
function StatementDate() {
  const dispatch = useAppDispatch();
  const { lastStatementBalanceDate, isLoading, error } = useSelector(selectLedger);
  if (!error || isLoading) return <Secondary.Xs>{lastStatementBalanceDate}</Secondary.Xs>;
  return (
    <ButtonLink
      size="small"
      content={lastStatementBalanceDate}
      accessibilityLabel="Refresh balance"
      style={styles.refresh}
      onPress={() => void dispatch(tenantLedgerGet())}
    />
  );
}

function BalanceAmountV2() {
  const { totalBalanceValue } = usePaymentButtons();
  return (
    <View style={styles.amount}>
      <Amount>{toCurrencyString(Math.max(totalBalanceValue, 0))}</Amount>
      <StatementDate />
    </View>
  );
}

/** What the balance is made of. A long list opens on request. */
function ChargesButtonV2() {
  const { charges } = useSelector(selectLedger);
  const pendingTotal = useSelector(selectPendingPaymentsTotal);
  const { processingTotal } = useProcessingPaymentsTotal();
  const [isOpen, setOpen] = useState(false);
  const onItsWay = pendingTotal + processingTotal;
  const isLong = charges.length > LINES_SHOWN + 1;
  const shown = isLong && !isOpen ? charges.slice(0, LINES_SHOWN) : charges;
  if (charges.length === 0) return null;
  return (
    <View>
      {shown.map(({ id, description = 'Charge', amount }, index) => (
        <ValueLine
          key={id ?? index}
          label={description}
          value={amount === undefined ? MISSING_VALUE : toCurrencyString(amount)}
        />
      ))}
      {isLong && (
        <ButtonLink
          size="small"
          content={isOpen ? 'Show fewer charges' : `Show all ${charges.length} charges`}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        />
      )}
      {onItsWay > 0 && <ValueLine label="On its way" value={formatDeduction(onItsWay)} />}
    </View>
  );
}

const BalanceAndChargesRowV2 = () => (
  <Box gap="between-sm">
    <BalanceAmountV2 />
    <ChargesButtonV2 />
  </Box>
);

function NoBalanceDueV2() {
  const { balanceDue, isLoading, error } = useSelector(selectLedger);
  if (isLoading || error || balanceDue !== 0) return null;
  const success = 'validation/foreground/content/success';
  return (
    <Row style={styles.nothingDue}>
      <Icon token="check-circle-regular" size="content-sm" color={success} />
      <Label.Sm color={success} style={styles.shrinks}>
        You have no outstanding charges at this time.
      </Label.Sm>
    </Row>
  );
}

/** More was paid than was due. */
function InCredit() {
  const { totalBalanceValue } = usePaymentButtons();
  if (totalBalanceValue >= 0) return null;
  return <Secondary.Xs>{`You have ${toCurrencyString(-totalBalanceValue)} in credit.`}</Secondary.Xs>;
}

function PendingCreditV2() {
  const { pendingCredits } = useSelector(selectLedger);
  if (!pendingCredits) return null;
  return <Secondary.Xs>{`Credits of ${pendingCredits} have already been applied.`}</Secondary.Xs>;
}

/** Whether a member who has autopay on needs to press "Pay rent". */
function AutopayPays() {
  const { totalBalanceValue: balance } = usePaymentButtons();
  const config = useSelector(selectCurrentAutopay);
  const { charges } = useSelector(selectLedger);
  const nextRun = useAutopayDate();
  const mayRunToday = useMayRunToday();
  const obstacle = useAutopayObstacle(config);
  const note = autopayNote({ config, balance, charges, nextRun, mayRunToday, obstacle });
  if (!note) return null;
  return (
    <Row style={styles.nothingDue}>
      <Icon token={note.tone === 'calm' ? 'calendar-check-regular' : 'warning-circle-regular'} size="content-xs" />
      <Label.Sm style={styles.shrinks}>{note.text}</Label.Sm>
    </Row>
  );
}

const BalanceAndChargesSectionV2 = () => (
  <Box gap="between-sm">
    <BalanceAndChargesRowV2 />
    <AutopayPays />
    <NoBalanceDueV2 />
    <InCredit />
    <PendingCreditV2 />
  </Box>
);

/** Without the payment history, the balance may have been paid already. */
function OnItsWayUnknown() {
  const { data, isError, isFetching, refetch } = useGetPaymentHistoryQuery({});
  if (data || !isError) return null;
  return (
    <PendingItemBlock role="status">
      <Icon token="warning-circle-regular" size="content-xs" />
      <SplitRow
        style={styles.fills}
        end={<TouchableBadge content="Try again" isDisabled={isFetching} onPress={() => void refetch()} />}
      >
        <Label.Sm>We couldn’t check for payments on their way</Label.Sm>
      </SplitRow>
    </PendingItemBlock>
  );
}

/** What the member owes, what it is made of, and what is already on its way. */
export const BalanceBlockV2 = () => (
  <View>
    <View style={styles.strip}>
      <Paused />
      <OnItsWay />
      <OnItsWayUnknown />
    </View>
    <BalanceDueRowV2 />
    <BalanceAndChargesSectionV2 />
  </View>
);

const styles = StyleSheet.create({
  shrinks: { flexShrink: 1 },
  grows: { flexGrow: 1 },
  fills: { flex: 1 },
  badge: { alignItems: 'center', justifyContent: 'center', minHeight: 24 },
  pressed: { opacity: 0.6 },
  due: { gap: 12, flexWrap: 'wrap' },
  amount: { gap: 2, marginTop: 2 },
  /** As high as the text in whose place it stands. */
  refresh: { marginVertical: -4 },
  nothingDue: { gap: 8 },
  /** Out to the card's edges. */
  strip: { marginHorizontal: -16, marginTop: -16, marginBottom: 16 },
});
