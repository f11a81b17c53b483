import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useLoanAutopay } from '@core/features/mortgage/autopay';
import { MIN_POINTS_AMOUNT, PAY_WITH_POINTS_SHEET_MESSAGES } from '@core/features/mortgage/points';
import { useHasBiweeklyPayment } from '@core/features/mortgage/use-upcoming-payments';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  AutopayOffBadge,
  LabeledRow as FooterItem,
  FrozenCardBadge,
  NeedsMethodBadge,
  RelinkBadge,
} from '../../payment-block/setting-rows';
import { autopayRowOf } from '../rules';
import { useIsLoanMethodGone, useLoanId, useLoanPayableStatus, useWalletAccount } from '../use-loan';
import { useAutopayMessageSheet } from './AutopayMessageSheet';
import { MessageSheet } from './MessageSheet';

const ACCESSORIES = {
  on: <Badge size="XS" leftIcon="circle-small-fill" content="On" color="status" />,
  off: <AutopayOffBadge scope="loan" />,
  caret: undefined,
  none: <View />,
};

/** Says nothing, and does nothing, until the service has said how autopay stands. */
function AutopayFooter() {
  const { navigateTo } = useZelkNavigation();
  const loanId = useLoanId();
  const { autopay, isError } = useLoanAutopay({ loanId });
  const { hasBiweeklyPayment } = useHasBiweeklyPayment(loanId);
  const message = useAutopayMessageSheet();
  const accountId = autopay?.autopaymentConfig?.paymentAccountId;
  const isMethodGone = useIsLoanMethodGone(accountId);
  const account = useWalletAccount(accountId);
  const isCardFrozen = useIsZelkCardFrozen(account);
  const row = autopay && !isError ? autopayRowOf(autopay, hasBiweeklyPayment) : undefined;
  const trouble =
    (isMethodGone && <NeedsMethodBadge />) ||
    (isCardFrozen && <FrozenCardBadge />) ||
    (needsRelink(account) && <RelinkBadge />);
  function open() {
    if (row?.sheet) message.open(row.sheet);
    if (row?.route) navigateTo(row.route);
  }
  return (
    <>
      <FooterItem
        icon="calendar-check-regular"
        label="Autopay"
        end={trouble || ACCESSORIES[row?.accessory ?? 'none']}
        onPress={open}
      />
      {message.sheet}
    </>
  );
}

function PayWithPointsFooter() {
  const { navigateTo } = useZelkNavigation();
  const points = useAvailablePoints();
  const { isLoanNotPayable } = useLoanPayableStatus();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  // While the balance is unknown, the form says so and loads it.
  const hasTooFew = points !== undefined && points < MIN_POINTS_AMOUNT;
  let obstacle = hasTooFew ? `You can start once you have ${formatNumber(MIN_POINTS_AMOUNT)} points.` : undefined;
  if (isLoanNotPayable) obstacle = 'Right now, this loan can’t be paid in the app.';
  function start() {
    close();
    navigateTo('MortgageOneTimePayment', { showOnlyAdditional: true });
  }
  return (
    <>
      <FooterItem
        icon="zelk-coins-fill"
        label="Pay with points"
        end={
          points !== undefined ? (
            <Badge size="XS" color="secondary" content={`${formatNumber(points)} pts`} />
          ) : undefined
        }
        onPress={() => setOpen(true)}
      />
      <MessageSheet
        show={isOpen}
        close={close}
        title={PAY_WITH_POINTS_SHEET_MESSAGES.principalOnlySheetTitle}
        text={[PAY_WITH_POINTS_SHEET_MESSAGES.principalOnlySheetBody, obstacle].filter(Boolean).join(' ')}
        actions={[
          obstacle ? { label: 'Got it', onPress: close } : { label: 'Make a principal payment', onPress: start },
        ]}
      />
    </>
  );
}

export function MortgageBalanceFooter() {
  const { navigateTo } = useZelkNavigation();
  return (
    <View style={styles.footer}>
      <FooterItem
        icon="clock-counter-clockwise-regular"
        label="Payment history"
        onPress={() => navigateTo('MortgagePaymentHistory')}
      />
      <AutopayFooter />
      <PayWithPointsFooter />
    </View>
  );
}

const styles = StyleSheet.create({ footer: { marginBottom: -10 } });
