/*
 * Lets a member prove a bank account by having two small deposits sent to it and then entering the
 * amounts in a sheet. The account is found in the wallet by the route's id, and its status, or the
 * newer one answered to the send request, decides whether the button sends the deposits or opens
 * the sheet. An account that is verified or not in the wallet gets a heading and description in
 * place of the steps and the button. Both ways to succeed, an immediate 'VERIFIED' and the sheet,
 * end in finish.
 */
import { DepositVerificationSheet } from '@app/shared/bank-linking/DepositVerificationSheet';
import { DepositVerificationSuccessModal } from '@app/shared/bank-linking/NoticeModal';
import { useTask } from '@app/shared/tasks/use-task';
import { WalletNotLoaded } from '@app/shared/wallet/WalletNotLoaded';
import { isDepositPending } from '@core/features/wallet/bank-accounts';
import { useSendMicroDepositsMutation } from '@core/features/wallet/requests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { SvcTypes } from '@core/services-query/svc';
import { Button } from '@kit/controls/buttons/Button';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Paragraph } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { describeSettledAccount } from '../settled-account';

const NOT_SENT = "We couldn't send the deposit. Please try again.";

/**
 * The texts also serve as React keys in the list, so they must differ from one another. Whether
 * the deposits were sent changes the first one alone.
 */
const stepsFor = (lastFour: string, isSent: boolean) => [
  `${isSent ? 'We’ve sent' : 'We’ll send'} two small deposits to your account ending in ${lastFour}. Each is less than $1.`,
  'Look for them on your bank statement.',
  'Enter both amounts here or in your wallet, and you’re ready to pay.',
];

/** Proves a bank account by two small deposits. */
export default function VerifyBankAccountScreen({ route }: ScreenProps<'VerifyBankAccount'>) {
  const { accountId, onVerificationPassed } = route.params;
  const goBack = useNavigationGoBack();
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const [sendMicroDeposits, { error: refusal }] = useSendMicroDepositsMutation();
  const sending = useTask(NOT_SENT);
  const sheet = useRef<SheetHandle>(null);
  const [sentStatus, setSentStatus] = useState<string>();
  /** The deposits have just been sent and can't be there yet. */
  const [isJustSent, setIsJustSent] = useState(false);
  const [isVerified, setIsVerified] = useState(false);
  // The route carries the id as a string, while the wallet may hold a number: without String, 7
  // === '7' would be false and the account would seem to be missing.
  const account = bankAccounts.find(({ id }) => String(id) === accountId);
  // The answer to the send request wins over the wallet, which may still hold the state from
  // before. With 'UNVERIFIED' in the wallet and 'PENDING_MICRODEPOSIT_RTP' as the answer, the
  // button turns to Continue at once.
  const status = sentStatus ?? account?.verificationStatus;
  const isSent = isDepositPending(status);

  function openSheet(afterSending: boolean) {
    setIsJustSent(afterSending);
    sheet.current?.open();
  }

  async function send() {
    const { data, error } = await sendMicroDeposits({ accountId });
    // The mutation hands a refusal back as a value instead of throwing it, so sending.run sees a
    // normal end. The same error stays in refusal, which the footer shows.
    if (error) {
      showToast({ title: getErrorMessage(error, NOT_SENT), type: 'negative', animationType: 'TOP' });
      handleError({ err: error, tags: { svc: SvcTypes.USER_BANK } });
      return;
    }
    // Nothing is left to enter here, so the success modal opens instead of the sheet, and closing
    // it calls finish.
    if (data === 'VERIFIED') {
      setIsVerified(true);
      return;
    }
    void trackEvent('Deposit initiated', { paymentRail: data });
    // Without a status, the wallet tells it.
    setSentStatus(data || undefined);
    // Passing true holds verificationReady back for this opening. A later press on Continue passes
    // false, and the sheet is then ready for the amounts as long as the status is pending.
    openSheet(true);
  }

  // Leaves the page before telling the caller, because the callback may navigate too. If it opened
  // another screen first, goBack would close that one instead of this page.
  function finish() {
    setIsVerified(false);
    goBack();
    onVerificationPassed?.();
  }

  // While the wallet loads, its list may lack the account, so nothing is said of it yet. Null also
  // stands for an account that still has to be verified.
  const settled = loadingWallet ? null : describeSettledAccount(account);
  // In an incomplete wallet a missing account proves nothing, so the page doesn't claim that it
  // was removed.
  if (settled && !account && isIncomplete) return <WalletNotLoaded />;
  return (
    <Page
      testID="verify-bank-account"
      heading={settled?.heading ?? 'Verify with two small deposits'}
      description={settled?.description}
      footer={
        account &&
        !settled && (
          <>
            {/* If only the response was lost, the wallet has the deposits by now. */}
            <ErrorText isTriedAgain={sending.isRunning || isSent}>
              {refusal && getErrorMessage(refusal, NOT_SENT)}
            </ErrorText>
            <Button
              content={isSent ? 'Continue' : 'Send deposits'}
              size="large"
              behavior="fill"
              isLoading={sending.isRunning}
              onPress={() => (isSent ? openSheet(false) : void sending.run(send))}
            />
          </>
        )
      }
    >
      {account && !settled && (
        <Box gap="between-lg" role="list">
          {stepsFor(account.achAccount, isSent).map((text, index) => (
            <Row accessible key={text} alignItems="flex-start" role="listitem" style={styles.step}>
              <Paragraph.Md weight="emphasis">{index + 1}.</Paragraph.Md>
              <Paragraph.Md style={styles.text}>{text}</Paragraph.Md>
            </Row>
          ))}
        </Box>
      )}
      <DepositVerificationSheet
        ref={sheet}
        accountId={accountId}
        status={status}
        verificationReady={isSent && !isJustSent}
        onVerified={finish}
      />
      <DepositVerificationSuccessModal visible={isVerified} onClose={finish} />
    </Page>
  );
}

/**
 * flex lets a long text wrap within the space beside its number.
 */
const styles = StyleSheet.create({ step: { gap: 12 }, text: { flex: 1 } });
