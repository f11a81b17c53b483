import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { isDepositPending } from '@core/features/wallet/bank-accounts';
import { useVerifyMicroDepositsMutation } from '@core/features/wallet/requests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { SvcTypes } from '@core/services-query/svc';
import { Button } from '@kit/controls/buttons/Button';
import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading, Paragraph } from '@kit/typography/families';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { DepositAmountInput } from './DepositAmountInput';
import { DepositVerificationSuccessModal } from './NoticeModal';
import {
  depositErrorText,
  depositTiming,
  isBlockingError,
  NO_AMOUNTS,
  NOT_VERIFIED,
  padDepositAmountCents,
} from './rules';

interface Props {
  ref?: Ref<SheetHandle>;
  accountId?: string;
  /** The rail that the deposits travel on. */
  status?: string;
  /** The amounts can be confirmed now; otherwise the sheet says when to look for them. */
  verificationReady: boolean;
  /** After the member has read that the account is verified. */
  onVerified?: () => void;
}

const NO_DIGITS = { first: '', second: '' };

function OnTheirWay({ status, lastFour }: { status: string; lastFour: string }) {
  const isFast = status === 'PENDING_MICRODEPOSIT_RTP';
  const words = depositTiming(status);
  const timing = words && <Paragraph.Md weight="emphasis">{words}</Paragraph.Md>;
  return (
    <>
      <Paragraph.Md>
        You will receive two small deposits {timing && !isFast && <>in the {timing} </>}to your account ending in{' '}
        {lastFour}.{isFast && <> These deposits typically appear {timing}.</>}
      </Paragraph.Md>
      <Secondary.Md>
        This helps us comply with banking regulations and ensures your account details are accurate and secure.
      </Secondary.Md>
      <Secondary.Md>Once you receive them, please verify your bank account in the Wallet tab.</Secondary.Md>
    </>
  );
}

/** The two small deposits that prove a bank account: when they come and, once they are there, their amounts. */
export function DepositVerificationSheet({ ref, accountId, status, verificationReady, onVerified }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const second = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => sheet.current as SheetHandle);
  const { navigateTo } = useZelkNavigation();
  const { bankAccounts, isIncomplete } = useWallet();
  const [verifyMicroDeposits] = useVerifyMicroDepositsMutation();
  const verifying = useTask();
  const isLoading = verifying.isRunning;
  const [amounts, setAmounts] = useState(NO_DIGITS);
  const [errorCode, setErrorCode] = useState<string>();
  const [isVerified, setIsVerified] = useState(false);
  const [enteredFor, setEnteredFor] = useState(accountId);
  if (enteredFor !== accountId) {
    // The same sheet asks about one account after another.
    setEnteredFor(accountId);
    setAmounts(NO_DIGITS);
    setErrorCode(undefined);
  }
  const failure = useCheckoutError(undefined, { details: [accountId, amounts] });
  const account = bankAccounts.find(({ id }) => String(id) === accountId);
  const lastFour = account?.achAccount ?? '';

  async function verify() {
    setErrorCode(undefined);
    failure.setError(undefined);
    const cents = { first: padDepositAmountCents(amounts.first), second: padDepositAmountCents(amounts.second) };
    setAmounts(cents);
    if (!cents.first || !cents.second) {
      setErrorCode(NO_AMOUNTS);
      return;
    }
    if (!accountId) return;
    const firstAmount = Number.parseInt(cents.first, 10);
    const secondAmount = Number.parseInt(cents.second, 10);
    const { data, error } = await verifyMicroDeposits({ accountId, firstAmount, secondAmount });
    if (!data) {
      const title = getErrorMessage(error, "We're unable to verify this account. Please try again later.");
      failure.setError(title);
      showToast({ title, type: 'negative', animationType: 'TOP' });
      handleError({ err: error, tags: { svc: SvcTypes.USER_BANK } });
      return;
    }
    const { verificationStatus, errorCode: refusal } = data;
    void trackEvent('Deposit verification attempt', {
      paymentRail: status,
      result: verificationStatus,
      errorCode: refusal,
    });
    if (verificationStatus !== 'VERIFIED') {
      setErrorCode(refusal || NOT_VERIFIED);
      return;
    }
    sheet.current?.close();
    setIsVerified(true);
  }

  function seeAccounts() {
    sheet.current?.close();
    navigateTo('WalletHome', { screen: TabNames.BANK_ACCOUNTS });
  }

  // The account may count as verified before the sheet has gone.
  const asksAmounts = verificationReady || isVerified;
  const isBlocked = isBlockingError(errorCode);
  const gone = isIncomplete ? 'We couldn’t load this account' : 'This account is no longer in your wallet';
  const offReason = (!account && gone) || (isBlocked && errorCode && depositErrorText(errorCode));
  /** The keyboard's own key obeys what the button says. */
  const submit = () => {
    if (!offReason) void verifying.run(verify);
  };
  /** Other amounts may be right, and by the next opening the deposits may have arrived. */
  const forgetError = () => {
    if (!isBlocked) setErrorCode(undefined);
  };
  const change = (cents: Partial<typeof amounts>) => {
    const changed = { ...amounts, ...cents };
    setAmounts(changed);
    if (changed.first && changed.second) forgetError();
  };
  const entry = { isDisabled: isLoading, hasError: errorCode !== undefined };
  return (
    <>
      <SheetPartial
        ref={sheet}
        accessibilityLabel="Verify your bank account"
        testID="deposit-verification"
        onClosed={() => {
          forgetError();
          failure.setError(undefined);
        }}
      >
        <Box gap="between-lg">
          <Heading.Md>Verify your bank account</Heading.Md>
          {asksAmounts && (
            <>
              <Paragraph.Md>Please look for two small deposits to your account ending in {lastFour}.</Paragraph.Md>
              <Box gap="between-sm">
                <Row style={styles.amounts}>
                  <DepositAmountInput
                    {...entry}
                    label="First deposit, in cents, with two digits"
                    value={amounts.first}
                    onChange={(first) => change({ first })}
                    returnKeyType="next"
                    onSubmitEditing={() => second.current?.focus()}
                  />
                  <DepositAmountInput
                    {...entry}
                    ref={second}
                    label="Second deposit, in cents, with two digits"
                    value={amounts.second}
                    onChange={(cents) => change({ second: cents })}
                    onSubmitEditing={submit}
                  />
                </Row>
                <FieldMessage text={errorCode && !isBlocked ? depositErrorText(errorCode) : undefined} hasError />
              </Box>
              <Box gap="between-sm">
                <ErrorText isTriedAgain={isLoading}>{failure.error}</ErrorText>
                <Button
                  content="Verify"
                  size="large"
                  behavior="fill"
                  isLoading={isLoading}
                  offReason={offReason}
                  onPress={submit}
                />
                <Button
                  content="Verify later"
                  treatment="ghost"
                  behavior="fill"
                  isDisabled={isLoading}
                  onPress={() => sheet.current?.close()}
                />
              </Box>
            </>
          )}
          {!asksAmounts && status && isDepositPending(status) && <OnTheirWay status={status} lastFour={lastFour} />}
          {!asksAmounts && (
            <Button
              content="View my Bank Accounts"
              color="secondary"
              treatment="outline"
              size="large"
              behavior="fill"
              onPress={seeAccounts}
            />
          )}
        </Box>
      </SheetPartial>
      <DepositVerificationSuccessModal
        visible={isVerified}
        onClose={() => {
          setIsVerified(false);
          onVerified?.();
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({ amounts: { flexWrap: 'wrap', columnGap: 20, rowGap: 12 } });
