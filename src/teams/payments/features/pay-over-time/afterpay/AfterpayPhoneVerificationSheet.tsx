import { CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { type Ref, useState } from 'react';
import { PartnerLogo } from '../parts/PartnerLogo';
import { useGrantAfterpayLinkMutation, useStartAfterpayLinkMutation } from '../requests';
import {
  AFTERPAY_GRANT_OTP_LENGTH,
  formatAfterpayGrantAlias,
  formatAfterpayMaskedAlias,
  getAfterpayStartLinkErrorMessage,
  isValidAfterpayAliasInput,
} from './alias';

function LinkSteps({ onLinked }: { onLinked: () => void }) {
  const [startLink, start] = useStartAfterpayLinkMutation();
  const [grantLink, grant] = useGrantAfterpayLinkMutation();
  const [typed, setTyped] = useState('');
  const [sentTo, setSentTo] = useState<string>();
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();

  async function sendCode() {
    const alias = formatAfterpayGrantAlias(typed);
    if (!alias) return setError('Enter a valid email address or US phone number.');
    setError(undefined);
    const { error: failure } = await startLink(alias);
    if (failure)
      return setError(getAfterpayStartLinkErrorMessage(failure, 'We couldn’t send your code. Please try again.'));
    setCode('');
    setSentTo(alias);
  }

  async function verify(whole: string) {
    const { error: failure } = await grantLink(whole);
    if (!failure) return onLinked();
    setCode('');
    setError(getErrorMessage(failure, 'We couldn’t check your code. Please try again.'));
  }

  const clearingError = (set: (text: string) => void) => (text: string) => {
    setError(undefined);
    set(text);
  };

  if (sentTo) {
    return (
      <>
        <Secondary.Sm>{`Enter the ${AFTERPAY_GRANT_OTP_LENGTH}-digit code we sent to ${formatAfterpayMaskedAlias(sentTo)}.`}</Secondary.Sm>
        <CodeField
          value={code}
          onChange={clearingError(setCode)}
          onComplete={verify}
          isBusy={grant.isLoading}
          isSending={start.isLoading}
          error={error}
        />
        <Button
          content="Resend code"
          color="secondary"
          behavior="fill"
          isLoading={start.isLoading}
          onPress={sendCode}
        />
      </>
    );
  }
  return (
    <>
      <Secondary.Sm>
        Enter the email or phone number on your Cash App Afterpay account, and we’ll send you a code.
      </Secondary.Sm>
      <TextEntry
        label="Email or phone number"
        autoCapitalize="none"
        value={typed}
        onChangeText={clearingError(setTyped)}
        hasError={Boolean(error)}
        helperText={error}
      />
      <Button
        content="Send code"
        size="large"
        behavior="fill"
        offReason={!isValidAfterpayAliasInput(typed) && 'Enter an email or a US phone number'}
        isLoading={start.isLoading}
        onPress={sendCode}
      />
    </>
  );
}

/** Links an Afterpay account with a one-time code. */
export const AfterpayPhoneVerificationSheet = ({ ref, onLinked }: { ref: Ref<SheetHandle>; onLinked: () => void }) => (
  <TitledSheet ref={ref} title="Link your Afterpay account">
    <ItemRow leading={<PartnerLogo provider="afterpay" />} title="Cash App Afterpay" />
    <LinkSteps onLinked={onLinked} />
  </TitledSheet>
);
