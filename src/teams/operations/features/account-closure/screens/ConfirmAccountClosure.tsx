import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { closeAccount } from '@core/features/account/requests';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { reloadQueries } from '@core/features/store/reload-queries';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { IconLockup } from '@kit/controls/rows/IconLockup';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { Label, Paragraph } from '@kit/typography/families';
import { useState } from 'react';
import { useKeepAccount } from '../use-keep-account';

const ENDS = [
  'Autopay, scheduled payments, and rent reporting will stop',
  'You’ll lose your points and benefits',
  'Your status will end',
  'Trips, classes and other bookings stay booked, but you can’t see, change or cancel them here',
];

const REFUSED = 'We couldn’t close your account. Nothing has changed. Please try again.';
const UNKNOWN =
  'We couldn’t confirm that we got your request. It’s safe to try again. If you’d rather keep your account, contact support, since it may already be closing.';

export default function ConfirmAccountClosure() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const keepAccount = useKeepAccount();
  const showRefusal = useRefusalNotice();
  const [isSure, setIsSure] = useState(false);
  const { submit, isSubmitting, outcome, refusal } = useSubmission({
    name: 'account-closure',
    send: (_input: undefined, { headers }) => dispatch(closeAccount({ headers })).unwrap(),
    readAnswer: acceptAnyAnswer,
    // Whoever goes back into the app must not find on what has just stopped.
    onAccepted: () => void reloadQueries(getStore()),
    hasOwnUnknownMessage: 'on-screen',
    describe: () => 'Account closure',
  });

  async function close() {
    const result = await submit(undefined);
    if (result.kind === 'refused') showRefusal('Your account is still open', getErrorMessage(result.error, REFUSED));
    // Nothing leads back into the steps.
    if (result.kind === 'accepted') {
      navigation.reset({ index: 1, routes: [{ name: 'HomeTabs' }, { name: 'AccountClosureSubmitted' }] });
    }
  }

  const problem = outcome?.kind === 'unknown' ? UNKNOWN : refusal && getErrorMessage(refusal, REFUSED);

  return (
    <Page
      testID="confirm-account-closure"
      heading="Close your account"
      description="This can’t be undone."
      footer={
        <Box gap="between-sm">
          {problem && !isSubmitting && (
            <Paragraph.Sm role="alert" color="validation/foreground/content/error">
              {problem}
            </Paragraph.Sm>
          )}
          <Button
            content="Close my account"
            color="destructive"
            size="large"
            behavior="fill"
            offReason={!isSure && 'Check the box to confirm'}
            isLoading={isSubmitting}
            onPress={() => void close()}
          />
          <Button
            content="Keep my account"
            color="secondary"
            treatment="ghost"
            size="large"
            behavior="fill"
            isWaiting={isSubmitting}
            onPress={keepAccount}
          />
        </Box>
      }
    >
      <Box gap="between-md">
        {ENDS.map((what) => (
          <IconLockup
            key={what}
            size="md"
            token="x-regular"
            content={what}
            color="element/foreground/content/on-surface"
          />
        ))}
      </Box>
      <InteractiveRow
        leading={<Checkbox isSelected={isSure} />}
        middle={<Label.Md>I understand what I’ll lose and want to close my account</Label.Md>}
        onPress={() => setIsSure(!isSure)}
      />
    </Page>
  );
}
