/*
 * Lets the member choose the bank account for a retry. The chosen id is kept as a draft, resolved
 * to an account, and passed with the payment to RetryConfirmationSheet, which the footer button
 * opens. The description depends on whether the retry collects the whole debit or only what is
 * left of it.
 */
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { BankAccountOptions, useBankAccount, useBankAccountNeed } from '@app/teams/payments/parts/BankAccountOptions';
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { RetryConfirmationSheet } from '../parts/confirmation-sheets';
import { describePayment, FailedPaymentGate } from '../parts/pieces';
import { debitCentsOf, retryCentsOf } from '../rules';

export default function RetryPaymentConfirmationScreen({ route }: ScreenProps<'RetryPaymentConfirmation'>) {
  const { paymentId } = route.params;
  const { ref: sheetRef, open } = useZelkSheet();
  // The key holds the payment id, for example "retry:dues", so each payment has its own draft and
  // a choice made for one doesn't show up for another.
  const { choice: accountId, choose: setAccountId } = useKeptChoice<number | undefined>(
    `retry:${paymentId}`,
    undefined,
  );
  const account = useBankAccount(accountId);
  // Its props are spread into the footer button ahead of onPress, so open remains the press
  // handler whatever they contain. The sheet itself exists only when there is an account.
  const need = useBankAccountNeed(account);
  // Any verified account may pay off the card, whatever the member's home takes.
  const adding = useAddedMethod(useWallet().bankAccounts.filter(isVerified), ({ id }) => setAccountId(id));
  return (
    <FailedPaymentGate paymentId={paymentId}>
      {(payment) => (
        <Page
          testID="retry-payment-confirmation"
          heading="Choose a bank account"
          description={
            retryCentsOf(payment) === debitCentsOf(payment)
              ? `Make sure it can cover your ${describePayment(payment)}.`
              : `You’ve paid off part of this on your card. We’ll collect the other ${formatOptionalCents(retryCentsOf(payment))}.`
          }
          footer={<Button content="Retry payment" size="large" behavior="fill" {...need} onPress={open} />}
        >
          <RowGroup>
            <BankAccountOptions
              selectedId={account?.id}
              onSelect={(id) => {
                // A choice made by hand calls off what adding.expect announced before an account
                // was added; otherwise a newly added account could still replace this choice
                // through setAccountId.
                adding.forget();
                setAccountId(id);
              }}
              onBeforeAdd={adding.expect}
            />
          </RowGroup>
          {account && <RetryConfirmationSheet sheetRef={sheetRef} payment={payment} account={account} />}
        </Page>
      )}
    </FailedPaymentGate>
  );
}
