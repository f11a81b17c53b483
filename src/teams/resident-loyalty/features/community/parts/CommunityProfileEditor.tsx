/*
 * Lets the member change the name and photo that neighbors see. Both are held locally until Save,
 * which hands them with the property to saveProfile and closes the sheet if that reports success.
 * Photo problems appear below the picture, while a failed save is shown in the sheet and as a
 * toast. The picture and its initials follow the unsaved values, so the member sees the result
 * beforehand.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { getInitialsFromFullName } from '@core/services/format/initials';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { pickPhotos } from '@platform/file-picker';
import { describeRejection } from '@platform/file-picker/rules';
import type { LocalFile } from '@platform/file-picker/types';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { PickButton } from '../../../parts/PickButton';
import { ServiceSheet } from '../../../parts/service-page';
import { useFeedsClient } from '../access';
import { PHOTO_OPTIONS } from '../photo-options';
import { useUpdateCommunityProfileMutation } from '../requests';
import { saveProfile } from '../save-profile';
import { useLiveState } from '../use-live';
import { Avatar } from './Avatar';

const LONGEST_NAME = 60;

/** How neighbors see the member: a name and a picture. */
export function CommunityProfileEditor({ onClose }: { onClose: () => void }) {
  const client = useFeedsClient();
  const user = useLiveState(client?.user);
  const propertyUuid = useSelector(selectResidentUnit)?.propertyUuid;
  const [updateProfile] = useUpdateCommunityProfileMutation();
  // Read from the user at the first render only, so a later update of the live user doesn't
  // overwrite what is being typed.
  const [displayName, setDisplayName] = useState(user?.name ?? '');
  const [newAvatar, setNewAvatar] = useState<LocalFile>();
  const [photoError, setPhotoError] = useState<string>();
  const { error, setError } = useCheckoutError(undefined, { details: [displayName, newAvatar?.uri] });
  // The callback gets the title of a failure and shows it twice: in the sheet, through setError,
  // and as a toast at the bottom.
  const saving = useTask('Failed to save profile. Please try again.', (title) => {
    setError(title);
    showToast({ title, type: 'negative', animationType: 'BOTTOM' });
  });

  async function chooseAvatar() {
    // A picker that throws becomes undefined here, which sets it apart from a result with a
    // status, such as denied.
    const result = await pickPhotos(PHOTO_OPTIONS).catch(() => undefined);
    if (!result) return setPhotoError('We couldn’t open your photos. Please try again.');
    if (result.status === 'denied') return setPhotoError('Allow photo access in Settings to change your photo.');
    // Any other outcome leaves the chosen photo and the message as they were.
    if (result.status !== 'picked') return;
    // The profile has one picture, so the first file is taken. If none came through, the earlier
    // choice stays, and the next line says why files were rejected.
    if (result.files[0]) setNewAvatar(result.files[0]);
    setPhotoError(describeRejection(result.rejected, PHOTO_OPTIONS));
  }

  async function save() {
    const change = { displayName, newAvatar, propertyUuid };
    // unwrap turns a refused update into a rejection. Without it the mutation would resolve with
    // an error object, and saveProfile would have to look for that itself.
    const isSaved = await saveProfile(client, { ...change, updateProfile: (data) => updateProfile(data).unwrap() });
    // A falsy result keeps the sheet open with the name and photo still in it.
    if (isSaved) onClose();
  }

  return (
    <ServiceSheet
      title="Edit profile"
      onClose={onClose}
      action={{
        content: 'Save',
        isLoading: saving.isRunning,
        offReason: !displayName.trim() && 'Enter a name',
        // A name of spaces alone trims to nothing and gives the reason "Enter a name". The
        // trimming serves this check; the name is passed on as typed.
        onPress: () => void saving.run(save),
      }}
      error={error}
    >
      <Box alignItems="center" gap="between-md">
        <Avatar size={96} imageUri={newAvatar?.uri ?? user?.image} initials={getInitialsFromFullName(displayName)} />
        <PickButton size="small" content="Change photo" onPick={chooseAvatar} style={styles.button} />
        <ErrorText>{photoError}</ErrorText>
      </Box>
      <TextEntry
        label="Display name"
        autoCapitalize="words"
        maxLength={LONGEST_NAME}
        value={displayName}
        onChangeText={setDisplayName}
      />
      <Secondary.Sm>Your neighbors see this name and photo next to your posts and comments.</Secondary.Sm>
    </ServiceSheet>
  );
}

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });
