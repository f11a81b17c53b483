import { useTask } from '@app/shared/tasks/use-task';
import { PASSKEY_ERROR_CODES } from '@app/teams/platform/features/passkeys/errors';
import { getPasskeyDisplayName } from '@app/teams/platform/features/passkeys/rules';
import type { PasskeyRecord } from '@app/teams/platform/features/passkeys/types';
import type { usePasskeyManagement } from '@app/teams/platform/features/passkeys/use-passkey-management';
import { usePasskeyReauthentication } from '@app/teams/platform/features/passkeys/use-passkey-reauthentication';
import { usePasskeyRegistration } from '@app/teams/platform/features/passkeys/use-passkey-registration';
import { isIOS } from '@core/services/config/platform-facts';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { DeletePasskeySheet } from './DeletePasskeySheet';
import { PasskeyRow } from './PasskeyRow';
import { RenamePasskeySheet } from './RenamePasskeySheet';

const WHAT = 'Sign in with your face, fingerprint, or screen lock. Passkeys can’t be guessed or phished.';

/** Failures whose message tells the member what to do. */
const FOR_MEMBERS: string[] = [PASSKEY_ERROR_CODES.EXCLUDED_CREDENTIAL, PASSKEY_ERROR_CODES.OTHER_ACCOUNT];

const NOT_HERE = 'Passkeys aren’t available on this device right now.';
const NEEDS_FACE_ID = 'To use passkeys on this device, turn on Face ID or Touch ID in its settings.';

interface Props {
  management: ReturnType<typeof usePasskeyManagement>;
  /** Holds back the button for a new one. */
  isWaiting: boolean;
}

/** The member's passkeys: a new one for this device, another name, or away with it. */
export function PasskeySection({ management, isWaiting }: Props) {
  const { passkeys, isLoading, error, refresh, renamePasskey, removePasskey } = management;
  const { askForProof, codeStep } = usePasskeyReauthentication();
  const registration = usePasskeyRegistration(askForProof);
  const [toRename, setToRename] = useState<PasskeyRecord>();
  const [toDelete, setToDelete] = useState<PasskeyRecord>();
  const deleting = useTask('Failed to delete passkey');

  const tell = (isDone: boolean, done: string, failed: string) =>
    showToast({ title: isDone ? done : failed, type: isDone ? 'positive' : 'negative', animationType: 'TOP' });

  async function create() {
    const { isCreated, error } = await registration.registerPasskey();
    // Whoever closes the prompt knows that they did.
    if (!isCreated && (!error || error.code === PASSKEY_ERROR_CODES.CANCELLED)) return;
    const isForMember = error && FOR_MEMBERS.includes(error.code);
    tell(isCreated, 'Passkey created', isForMember ? error.message : 'We couldn’t create a passkey');
  }

  async function rename(label: string) {
    if (!toRename) return;
    const isRenamed = await renamePasskey(toRename.id, label);
    setToRename(undefined);
    tell(isRenamed, 'Passkey renamed', 'Failed to rename passkey');
  }

  async function remove() {
    if (!toDelete) return;
    const isDeleted = await removePasskey(toDelete.id, toDelete.webauthnCredentialId, askForProof);
    setToDelete(undefined);
    tell(isDeleted, 'Passkey deleted', 'Failed to delete passkey');
  }

  const canCreate = registration.isSupported && registration.isEnabled;
  const whyNot = isIOS && registration.isEnabled ? NEEDS_FACE_ID : NOT_HERE;
  return (
    <Box gap="between-md" testID="passkeys">
      <Box gap="between-2xs">
        <SectionHeading title="Passkeys" />
        <Secondary.Sm>{canCreate || passkeys.length > 0 ? WHAT : whyNot}</Secondary.Sm>
      </Box>
      {isLoading && <LoadingRowGroup count={1} />}
      {!isLoading && error !== undefined && (
        <ErrorState title="We couldn’t load your passkeys" onRetry={refresh} error={error} />
      )}
      {!isLoading && error === undefined && passkeys.length > 0 && (
        <RowGroup>
          {passkeys.map((passkey) => (
            <PasskeyRow
              key={passkey.id}
              passkey={passkey}
              onRename={() => setToRename(passkey)}
              onDelete={() => setToDelete(passkey)}
            />
          ))}
        </RowGroup>
      )}
      {canCreate && !isWaiting && (
        <Button
          content={passkeys.length > 0 ? 'Add a passkey' : 'Create a passkey'}
          leftIcon="plus-regular"
          color="secondary"
          behavior="fill"
          isLoading={registration.isLoading}
          onPress={() => void create()}
        />
      )}
      {toRename && (
        <RenamePasskeySheet
          name={getPasskeyDisplayName(toRename)}
          onConfirm={rename}
          onClosed={() => setToRename(undefined)}
        />
      )}
      {toDelete && (
        <DeletePasskeySheet
          name={getPasskeyDisplayName(toDelete)}
          isDeleting={deleting.isRunning}
          onConfirm={() => void deleting.run(remove)}
          onClosed={() => setToDelete(undefined)}
        />
      )}
      {codeStep}
    </Box>
  );
}
