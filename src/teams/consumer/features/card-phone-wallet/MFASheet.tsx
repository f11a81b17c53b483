import { CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { provisioningApi, type VerificationChannel } from './requests';

const openers = new Set<() => void>();

/** Opens the sheet that was mounted last, if there is one. */
export const openPushProvisionMfaSheet = () => [...openers].at(-1)?.();

interface Props {
  initialVerificationChannel: VerificationChannel;
  onVerified: () => void;
}

function Verification({ initialVerificationChannel: channel, onVerified }: Props) {
  const [sendCode, sent] = provisioningApi.useSendProvisioningCodeMutation();
  const dispatch = useAppDispatch();
  const [verification, setVerification] = useState<{ isLoading?: boolean; error?: string }>({});
  const [code, setCode] = useState('');
  const other = channel === 'SMS' ? 'EMAIL' : 'SMS';
  const labels = { SMS: 'Text me a code', EMAIL: 'Email me a code' };

  function enter(typed: string) {
    setCode(typed);
    setVerification({});
  }

  async function verify(otpCode: string) {
    setVerification({ isLoading: true });
    const { error } = await dispatch(
      provisioningApi.endpoints.verifyProvisioningCode.initiate(otpCode, { track: false }),
    );
    setVerification({ error: error && getErrorMessage(error, 'We couldn’t check your code. Please try again.') });
    if (error) setCode('');
    else onVerified();
  }

  function startOver() {
    enter('');
    sent.reset();
  }

  return (
    <Box gap="between-md" pt="padding-4xl">
      <Heading.Sm>Verify it’s you</Heading.Sm>
      {sent.isSuccess ? (
        <>
          <Secondary.Md>Enter the code we sent to {sent.data?.maskedDestination ?? 'you'}.</Secondary.Md>
          <CodeField
            value={code}
            onChange={enter}
            onComplete={(otpCode) => void verify(otpCode)}
            isBusy={verification.isLoading}
            error={verification.error}
          />
          <Button content="Get a new code" treatment="ghost" behavior="fill" onPress={startOver} />
        </>
      ) : (
        <>
          <Secondary.Md>We’ll send you a one-time code before adding your card.</Secondary.Md>
          <ErrorText>
            {sent.error && getErrorMessage(sent.error, 'We couldn’t send your code. Please try again.')}
          </ErrorText>
          <Button
            content={labels[channel]}
            size="large"
            behavior="fill"
            isLoading={sent.isLoading}
            onPress={() => void sendCode(channel)}
          />
          <Button
            content={labels[other]}
            treatment="ghost"
            behavior="fill"
            isDisabled={sent.isLoading}
            onPress={() => void sendCode(other)}
          />
        </>
      )}
    </Box>
  );
}

export function MFASheet({ initialVerificationChannel, onVerified }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    const open = () => setIsOpen(true);
    openers.add(open);
    return () => void openers.delete(open);
  }, []);

  function finish() {
    setIsOpen(false);
    onVerified();
  }

  return (
    <SheetDialog show={isOpen} close={() => setIsOpen(false)} accessibilityLabel="Verify it’s you">
      <Verification initialVerificationChannel={initialVerificationChannel} onVerified={finish} />
    </SheetDialog>
  );
}
