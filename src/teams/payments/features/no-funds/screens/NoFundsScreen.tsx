import { useDuplicatePaymentDetection } from '@app/teams/payments/features/amounts/use-duplicate-payment-detection';
import { trackPaymentEvent } from '@app/teams/payments/features/analytics/track-payment-event';
import { useGuardedFlag } from '@app/teams/payments/features/checkout-engine/use-guarded-flag';
import { DuplicatePaymentSheet } from '@app/teams/payments/features/review-and-pay/parts/PaymentSheets';
import { PendingPaymentExistsError } from '@app/teams/payments/features/submission/errors';
import { useRentPaymentV2 } from '@app/teams/payments/features/submission/execute-payment';
import { handlePaymentError } from '@app/teams/payments/features/submission/handle-payment-error';
import { navigateAndResetToPaymentConfirmation } from '@app/teams/payments/features/submission/leave-checkout';
import { CheckoutPage } from '@app/teams/payments/parts/CheckoutPage';
import { QUIET, Rows } from '@app/teams/payments/parts/rows';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { RentPaymentEvents } from '@core/constants/analytics-events/payments-housing-events';
import { type RefusedPayment, selectRefusedPayment } from '@core/features/payment/state';
import { inNetworkSelector, selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

interface AccountRowProps {
  account: WalletBankAccount;
  hasFailed: boolean;
  isSelected: boolean;
  onPress: () => void;
}

function AccountRow({ account, hasFailed, isSelected, onPress }: AccountRowProps) {
  const isUnverified = !isVerified(account);
  const usable = isUnverified ? 'Verify this account to pay with it' : `Ending in ****${account.achAccount}`;
  return (
    <InteractiveRow
      leading={<Thumbnail icon="bank-regular" />}
      middle={
        <View style={styles.texts}>
          <Heading.Xxs>{account.name}</Heading.Xxs>
          <Body.Xs color={hasFailed ? 'validation/foreground/content/error' : QUIET}>
            {hasFailed ? 'Insufficient funds' : usable}
          </Body.Xs>
        </View>
      }
      trailing={<Radio isSelected={isSelected} />}
      isDisabled={hasFailed || isUnverified}
      onPress={onPress}
    />
  );
}

/** Pays the refused amount from another account. */
function usePayAgain({ amount, points }: RefusedPayment) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const { executeV2Payment } = useRentPaymentV2();
  const isInNetwork = useSelector(inNetworkSelector);
  const desiredUnitUuid = useSelector(selectUnitUuid);
  const busy = useGuardedFlag();
  const sheet = useCoreSheet();
  const duplicates = useDuplicatePaymentDetection({
    openWarningSheet: sheet.open,
    setSubmitting: (isSubmitting) => {
      if (!isSubmitting) busy.lower();
    },
  });

  async function pay(account: WalletBankAccount | undefined) {
    if (!account || !busy.raise()) return;
    try {
      const { amount: paid } = await executeV2Payment({
        amount,
        accountId: account.id,
        payWithPoints: points > 0,
        usedPoints: points,
        seonFingerprint: isInNetwork ? await getSeonFingerprint() : undefined,
        paymentMethodType: 'BANK_ACCOUNT',
        selectedPaymentMethod: account,
        isZelkCardV2Selected: false,
        zelkCashEnabled: false,
        desiredUnitUuid,
        forcePaymentInitiation: duplicates.consumeForcePaymentInitiation(),
      });
      trackPaymentEvent(RentPaymentEvents.PAID_RENT);
      navigateAndResetToPaymentConfirmation({ netPaymentAmount: paid, showV2: true });
    } catch (e) {
      if (e instanceof PendingPaymentExistsError) duplicates.handleDuplicatePaymentError(e);
      else handlePaymentError({ e, amount, account, pointAmount: points, navigateTo, navigation, dispatch });
    } finally {
      busy.lower();
    }
  }

  return { pay, isBusy: busy.isShown, sheet, duplicates };
}

function OtherAccounts({ refused }: { refused: RefusedPayment }) {
  const { bankAccounts } = useWallet('rent');
  const { navigateTo } = useZelkNavigation();
  const { pay, isBusy, sheet, duplicates } = usePayAgain(refused);
  const [selectedId, setSelectedId] = useState<number>();
  const hasFailed = ({ id }: WalletBankAccount) => String(id) === String(refused.accountId);
  const selected = bankAccounts.find((account) => account.id === selectedId && !hasFailed(account));
  const amount = toCurrencyString(refused.amount);
  const hasOther = bankAccounts.some((account) => !hasFailed(account) && isVerified(account));

  return (
    <CheckoutPage
      testID="no-funds"
      title="Pay rent"
      footer={
        hasOther ? (
          <Button
            content={`Pay ${amount}`}
            leftIcon="lock-fill"
            size="large"
            behavior="fill"
            isDisabled={!selected}
            isLoading={isBusy}
            onPress={() => void pay(selected)}
          />
        ) : (
          <Button content="Add a bank account" size="large" behavior="fill" onPress={() => navigateTo('AddBank')} />
        )
      }
    >
      <View style={styles.head}>
        <Heading.Md>There wasn’t enough money in this account</Heading.Md>
        <Paragraph.Md color={QUIET}>{`Nothing was charged. Pay your ${amount} from another account.`}</Paragraph.Md>
      </View>
      <Card layout="dense">
        <View role="radiogroup" aria-label="Bank accounts" style={styles.flush}>
          <Rows>
            {bankAccounts.map((account) => (
              <AccountRow
                key={account.id}
                account={account}
                hasFailed={hasFailed(account)}
                isSelected={account === selected}
                onPress={() => setSelectedId(account.id)}
              />
            ))}
          </Rows>
        </View>
      </Card>
      <DuplicatePaymentSheet
        ref={sheet.ref}
        message={duplicates.backendDupeOverride}
        cancel={() => {
          sheet.close();
          duplicates.clearDupeOverride();
        }}
        confirm={() => {
          sheet.close();
          duplicates.prepareForceRetry();
          void pay(selected);
        }}
      />
    </CheckoutPage>
  );
}

/** A bank account had too little for the rent: another one may pay it. */
export default function NoFundsScreen() {
  const refused = useSelector(selectRefusedPayment);
  if (refused) return <OtherAccounts key={refused.accountId} refused={refused} />;
  return (
    <CheckoutPage title="Pay rent">
      <Paragraph.Md>There is no payment to make again.</Paragraph.Md>
    </CheckoutPage>
  );
}

const styles = StyleSheet.create({
  head: { gap: 4, paddingTop: 8 },
  texts: { paddingVertical: 8 },
  flush: { marginVertical: -12 },
});
