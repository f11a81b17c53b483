import {
  completeEmailAddressChange,
  initiateEmailAddressChange,
} from '@app/teams/platform/features/member-account/requests';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { CodeStep } from '@app/teams/platform/features/verification/parts/CodeStep';
import { isRefusal } from '@app/teams/platform/features/verification/refusal';
import { getSendCodeMessage } from '@app/teams/platform/features/verification/send-code-error';
import { getUser } from '@core/features/auth/get-user';
import { useAppDispatch } from '@core/features/store/hooks';
import { currentUserProfile } from '@core/features/user/current-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { EnvBadge } from '../parts/EnvBadge';

const explainNotConfirmed = (failure: unknown) =>
  getErrorMessage(failure, 'We couldn’t confirm this address. Please try again.');
const explainNotSent = (failure: unknown) =>
  getSendCodeMessage(failure, 'We couldn’t send a new code. Please try again.');

/** Second step of a new e-mail address: the code that was sent there. */
export default function VerifyEmail({ route }: ScreenProps<'VerifyEmail'>) {
  const newEmail = route.params?.email;
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();
  const [isBusy, setIsBusy] = useState(false);

  function enter(typed: string) {
    setCode(typed);
    setError(undefined);
  }

  async function run(work: () => Promise<void>, explain: (failure: unknown) => string) {
    if (isBusy) return;
    setIsBusy(true);
    setError(undefined);
    try {
      await work();
      setCode('');
    } catch (failure) {
      // Without an answer the same code may still do.
      if (isRefusal(failure)) setCode('');
      const reason = explain(failure);
      // Whether it has changed may be unknown.
      if (!showRefusal('We couldn’t confirm your new email', reason)) setError(reason);
    } finally {
      setIsBusy(false);
    }
  }

  async function isChanged(): Promise<boolean> {
    const { data } = await dispatch(currentUserProfile.initiate(undefined, { forceRefetch: true, subscribe: false }));
    return data?.profile.email?.toLowerCase() === newEmail?.toLowerCase();
  }

  async function confirm(otpCode: string) {
    const answer = await dispatch(completeEmailAddressChange({ newEmail, otpCode }));
    // The answer can be lost after the change, and the code counts once.
    if (completeEmailAddressChange.rejected.match(answer) && !(await isChanged())) throw answer.payload;
    // The account would go on showing the former address.
    await dispatch(getUser());
    dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.USER_PROFILE]));
    const text = `From now on, sign in with ${newEmail}.`;
    showReceipt(`Your email has been updated. ${text}`, () =>
      replaceScreens((name) => name === 'EnterNewEmail' || name === 'VerifyEmail', {
        name: 'GenericNotice',
        params: {
          icon: 'check-circle-regular',
          title: 'Your email has been updated',
          text,
          buttonLabel: 'Done',
        },
      }),
    );
  }

  async function resend(address: string) {
    await dispatch(initiateEmailAddressChange({ newEmail: address })).unwrap();
    showToast({ title: 'A new code is on its way' });
  }

  if (!newEmail) {
    return (
      <Page
        heading="Confirm your email"
        description="Enter your new email first and we’ll send you a code."
        action={<EnvBadge />}
      >
        <Button content="Continue" size="large" behavior="fill" onPress={() => navigation.replace('EnterNewEmail')} />
      </Page>
    );
  }
  return (
    <Page
      testID="verify-email"
      heading="Enter the code"
      mask
      description={`We sent it to ${newEmail}.`}
      action={<EnvBadge />}
    >
      <CodeStep
        code={code}
        onChange={enter}
        onSubmit={(text) => void run(() => confirm(text), explainNotConfirmed)}
        isSubmitting={isBusy}
        error={error}
        onResend={() => void run(() => resend(newEmail), explainNotSent)}
      />
    </Page>
  );
}
