import { displayMethod } from '@app/shared/wallet/method-display';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import { openAddBankAccNotice } from '@app/teams/payments/features/payment-method/add-bank-account-notice';
import { type RefusedPayment, selectRefusedPayment } from '@core/features/payment/state';
import { isVerified } from '@core/features/wallet/bank-accounts';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Page } from '@kit/screen/Page';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { RowGroup, Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ConfirmationSheet, DuplicatePaymentSheet } from '../../housing-checkout/parts/PaymentSheets';
import { useRefusedPayment } from '../../housing-checkout/submission/use-refused-payment';

interface AccountRowProps {
  account: WalletBankAccount;
  hasFailed: boolean;
  isSelected: boolean;
  onPress: () => void;
}

function AccountRow({ account, hasFailed, isSelected, onPress }: AccountRowProps) {
  return (
    <View>
      <InteractiveRow
        leading={<Thumbnail icon="bank-regular" />}
        middle={
          <View>
            <Strong.Xxs>{account.name}</Strong.Xxs>
            <Body.Xs color={hasFailed ? 'validation/foreground/content/error' : SECONDARY_COLOR}>
              {hasFailed ? 'Insufficient funds' : `Ending in ****${account.achAccount}`}
            </Body.Xs>
          </View>
        }
        trailing={<Radio isSelected={isSelected} />}
        isDisabled={hasFailed || !isVerified(account)}
        onPress={onPress}
      />
      <VerifyLink account={account} />
    </View>
  );
}

interface FooterProps {
  /** What the chosen account is charged. */
  total?: number;
  hasChoice: boolean;
  hasOther: boolean;
  hasFeeFailed: boolean;
  retryFee: () => void;
  isSubmitting: boolean;
  /** Why the last attempt failed. */
  error?: string;
  pay: () => void;
  addAccount: () => void;
}

/** The one thing to do next. Nobody pays before the account and its fee are known. */
function Footer(props: FooterProps) {
  const { total, hasChoice, hasOther, hasFeeFailed, retryFee, isSubmitting, error, pay, addAccount } = props;
  const look = { size: 'large', behavior: 'fill' } as const;
  if (!hasOther) return <Button {...look} content="Add a bank account" onPress={addAccount} />;
  if (!hasChoice) return <Button {...look} content="Pay" offReason="Choose an account" />;
  if (total !== undefined) {
    const label = `Pay ${toCurrencyString(total)}`;
    return <ConfirmButton content={label} error={error} isLoading={isSubmitting} onPress={pay} />;
  }
  if (hasFeeFailed) return <Button {...look} content="Check the fee again" color="secondary" onPress={retryFee} />;
  return <Button {...look} content="Calculating your total" isLoading />;
}

function OtherAccounts({ refused }: { refused: RefusedPayment }) {
  const { bankAccounts } = useWallet('rent');
  const sheet = useZelkSheet();
  const confirmSheet = useZelkSheet();
  const [selectedId, setSelectedId] = useState<number>();
  const payment = useRefusedPayment({ chosenId: selectedId, openWarningSheet: sheet.open });
  const hasFailed = ({ id }: WalletBankAccount) => String(id) === String(refused.accountId);
  const failed = bankAccounts.find(hasFailed);
  const others = bankAccounts.filter((account) => !hasFailed(account) && isVerified(account));
  const adding = useAddedMethod(others, ({ id }) => setSelectedId(id));
  const untouched = failed ? `Nothing was charged to ${displayMethod(failed).title}.` : 'Nothing was charged.';
  const selected = bankAccounts.find((account) => account.id === selectedId && !hasFailed(account));
  const pay = () => void (selected && payment.payFrom(selected));
  const { amount, netPaymentAmount = amount } = refused;
  // Some of it may have been paid meanwhile, as on another phone.
  const isOverpayment = amount > payment.balanceDue;

  return (
    <Page
      testID="no-funds"
      title="Pay rent"
      footer={
        <Footer
          {...payment}
          total={selected && payment.totalFor(selected)}
          hasChoice={selected !== undefined}
          hasOther={others.length > 0}
          pay={isOverpayment ? confirmSheet.open : pay}
          addAccount={() => {
            adding.expect();
            openAddBankAccNotice();
          }}
        />
      }
    >
      <View style={styles.head}>
        <Heading.Md>There wasn’t enough money in this account</Heading.Md>
        <Secondary.Md>
          {`${untouched} Pay your ${toCurrencyString(netPaymentAmount)} from another account.`}
        </Secondary.Md>
      </View>
      <RowGroup>
        <View role="radiogroup" aria-label="Bank accounts">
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
      </RowGroup>
      <ConfirmationSheet
        ref={confirmSheet.ref}
        payment={{ amount, balanceDue: payment.balanceDue, isOverpayment }}
        close={confirmSheet.close}
        confirm={() => {
          confirmSheet.close();
          pay();
        }}
      />
      <DuplicatePaymentSheet
        ref={sheet.ref}
        message={payment.backendDupeOverride}
        cancel={() => {
          sheet.close();
          payment.clearDupeOverride();
        }}
        confirm={() => {
          sheet.close();
          payment.prepareForceRetry();
          pay();
        }}
      />
    </Page>
  );
}

/** A bank account had too little for the rent: another one may pay it. */
export default function NoFundsScreen() {
  const { navigateTo } = useZelkNavigation();
  const refused = useSelector(selectRefusedPayment);
  if (refused) return <OtherAccounts key={refused.accountId} refused={refused} />;
  return (
    <Page title="Pay rent">
      <EmptyState
        icon="check-circle-regular"
        title="There’s no payment to retry"
        action={{ label: 'Go to Rent', onPress: () => navigateTo('RentHome') }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  head: { gap: 4, paddingTop: 8 },
});
