import { useTask } from '@app/shared/tasks/use-task';
import { useInitiateLinkingMutation } from '@core/features/gym/requests';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { BEING_CONFIRMED_COPY } from '@core/features/gym/texts';
import { useUser } from '@core/features/user/use-user';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { MEMBERSHIP_CONNECTED } from '../links';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

/** Connects the partner's membership that uses the member's email. */
export function EquinoxEmailConfirmationSheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { email } = useUser();
  const { readAgain } = useEquinoxSignUpState();
  const [link] = useInitiateLinkingMutation();
  const connecting = useTask();

  const [refusal, setRefusal] = useState<string>();

  async function connect() {
    setRefusal(undefined);
    const { error } = await link();
    if (isAbortError(error)) return;
    // A lost response may hide a success, and an accepted request may still wait for the partner.
    const isLinked = (await readAgain())?.linkStatus === 'USER_LINKED';
    if (error && !isLinked) {
      const title = getErrorMessage(error, 'We couldn’t connect your membership. Please try again.');
      setRefusal(title);
      return showToast({ title, type: 'negative' });
    }
    showToast(isLinked ? MEMBERSHIP_CONNECTED : { title: BEING_CONFIRMED_COPY.title });
    sheet.current?.close();
  }

  const actions = (
    <Box p="padding-4xl" gap="between-sm" borderColor="element/foreground/contour/divider" style={styles.actions}>
      <ErrorText isTriedAgain={connecting.isRunning}>{refusal}</ErrorText>
      <Button
        content="Connect membership"
        size="large"
        behavior="fill"
        isLoading={connecting.isRunning}
        onPress={() => void connecting.run(connect)}
      />
    </Box>
  );

  return (
    <SheetPartial
      ref={sheet}
      index={0}
      accessibilityLabel="Confirm your email"
      actionRails={actions}
      onClosed={onClosed}
    >
      <Box gap="between-lg">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-2xs">
          <Heading.Md>Is this your Equinox email?</Heading.Md>
          <Secondary.Md>
            We’ll connect the membership that uses it. Equinox shares your status and check-ins.
          </Secondary.Md>
        </Box>
        <Box
          flexDirection="row"
          alignItems="center"
          gap="between-md"
          p="padding-3xl"
          radius="radius-lg"
          borderWidth="stroke-sm"
          borderColor="element/foreground/contour/outline-alternate"
        >
          <Icon token="envelope-regular" size="content-sm" />
          <Strong.Xxs mask style={styles.email}>
            {email}
          </Strong.Xxs>
        </Box>
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  actions: { borderTopWidth: 0.5 },
  email: { flex: 1 },
});
