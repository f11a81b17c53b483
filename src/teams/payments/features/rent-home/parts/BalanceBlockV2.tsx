import { AmountLine, QUIET, takenOff } from '@app/teams/payments/parts/rows';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectLedger, selectPendingPaymentsTotal } from '@core/features/pay-rent/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { timeService } from '@core/services/time/time-service';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Box, type BoxProps } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Amount } from '@kit/typography/Amount';
import { Body, Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { type DueNote, dueNote } from '../rules';
import { usePaymentButtons, useProcessingPaymentsTotal } from '../use-payment-buttons';

const TONES: Record<DueNote['tone'], ColorToken> = {
  calm: QUIET,
  soon: 'validation/foreground/content/warning',
  late: 'validation/foreground/content/error',
};

/** More lines than this would push the pay button off the screen. */
const LINES_SHOWN = 3;

/** A strip across the card's top edge for what is on its way. */
export const PendingItemBlockV2 = (props: BoxProps) => (
  <Box bg="action/background/primary-container" px="padding-3xl" py="padding-lg" {...props} />
);

function OnItsWay() {
  const pendingTotal = useSelector(selectPendingPaymentsTotal);
  const { processingTotal } = useProcessingPaymentsTotal();
  const total = pendingTotal + processingTotal;
  if (total <= 0) return null;
  return (
    <PendingItemBlockV2 role="status" flexDirection="row" alignItems="center" gap="between-sm">
      <Icon token="clock-regular" size="content-xs" />
      <Label.Sm style={styles.shrinks}>{`${toCurrencyString(total)} is on its way to your property`}</Label.Sm>
    </PendingItemBlockV2>
  );
}

function BalanceDueRowV2() {
  const { charges } = useSelector(selectLedger);
  const { totalBalanceValue } = usePaymentButtons();
  const due = totalBalanceValue > 0 ? dueNote(charges, timeService.unixTimestamp) : undefined;
  return (
    <Row justifyContent="space-between" style={styles.due}>
      <Label.Sm role="heading" color={QUIET}>
        Balance due
      </Label.Sm>
      {due && <Label.Sm color={TONES[due.tone]}>{due.text}</Label.Sm>}
    </Row>
  );
}

/** How old the balance is. After a failed read it offers another. */
function StatementDate() {
  const dispatch = useAppDispatch();
  const { lastStatementBalanceDate, error } = useSelector(selectLedger);
  if (!error) return <Body.Xs color={QUIET}>{lastStatementBalanceDate}</Body.Xs>;
  return (
    <ButtonLink
      size="small"
      content={lastStatementBalanceDate}
      accessibilityLabel="Refresh balance"
      onPress={() => void dispatch(tenantLedgerGet())}
    />
  );
}

function BalanceAmountV2() {
  const { totalBalanceValue } = usePaymentButtons();
  return (
    <View style={styles.amount}>
      <Amount>{toCurrencyString(totalBalanceValue)}</Amount>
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
      {shown.map(({ id, description = 'Charge', amount = 0 }, index) => (
        <AmountLine key={id ?? index} label={description} amount={toCurrencyString(amount)} />
      ))}
      {isLong && (
        <ButtonLink
          size="small"
          content={isOpen ? 'Show fewer charges' : `Show all ${charges.length} charges`}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        />
      )}
      {onItsWay > 0 && <AmountLine label="On its way" amount={takenOff(onItsWay)} />}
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

function PendingCreditV2() {
  const { pendingCredits } = useSelector(selectLedger);
  if (!pendingCredits) return null;
  return <Body.Xs color={QUIET}>{`Credits of ${pendingCredits} are already taken off.`}</Body.Xs>;
}

const BalanceAndChargesSectionV2 = () => (
  <Box gap="between-sm">
    <BalanceAndChargesRowV2 />
    <NoBalanceDueV2 />
    <PendingCreditV2 />
  </Box>
);

/** What the member owes, what it is made of, and what is already on its way. */
export const BalanceBlockV2 = () => (
  <View>
    <View style={styles.strip}>
      <OnItsWay />
    </View>
    <BalanceDueRowV2 />
    <BalanceAndChargesSectionV2 />
  </View>
);

const styles = StyleSheet.create({
  shrinks: { flexShrink: 1 },
  due: { gap: 12, flexWrap: 'wrap' },
  amount: { gap: 2, marginTop: 2 },
  nothingDue: { gap: 8 },
  /** Out to the card's edges. */
  strip: { marginHorizontal: -16, marginTop: -16, marginBottom: 16 },
});
