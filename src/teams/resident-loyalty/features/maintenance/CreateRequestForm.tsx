import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { isServiceRequestPicturesAllowed, selectResidentUnit } from '@core/features/residence/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { showAlert } from '@platform/alert';
import { pickPhotos } from '@platform/file-picker';
import { describeRejection } from '@platform/file-picker/rules';
import type { LocalFile } from '@platform/file-picker/types';
import { type Dispatch, type SetStateAction, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { PickButton } from '../../parts/PickButton';
import { Choices, ServiceSheet } from '../../parts/service-page';
import {
  describeFailedPhotos,
  findMissingHomeField,
  formatFileSize,
  MAX_TOTAL_SIZE_MB,
  type MaintenanceRequestForm,
  totalSize,
  validateFiles,
} from './rules';
import { useCreateRequest } from './use-create-request';

const CATEGORIES: Record<string, string[]> = {
  Plumbing: ['Leak', 'Clog', 'No hot water'],
  Electrical: ['Outlet', 'Lighting', 'Smoke detector'],
  Appliance: ['Refrigerator', 'Stove', 'Dishwasher'],
  'Heating and cooling': ['No heat', 'Air conditioning'],
  Other: [],
};
/** As a phone’s camera leaves them, some six photos would be too large together. */
const PICK = { limit: 10, quality: 0.8 };
export const EMPTY_FORM: MaintenanceRequestForm = {
  description: '',
  priority: 'Medium',
  category: '',
  subCategory: '',
  accessNotes: '',
  propertyAccess: false,
  files: [],
};
const asOptions = (labels: string[]) => labels.map((label) => ({ label, value: label }));

export function FileItem({
  file,
  onRemove,
}: {
  file: Pick<LocalFile, 'uri' | 'name'>;
  onRemove?: (uri: string) => void;
}) {
  return (
    <Box>
      <CoreImage source={{ uri: file.uri }} useDynamicSizing={false} alt={file.name} style={photoStyles.photo} />
      {onRemove && (
        <ButtonIconCore
          icon="x-bold"
          size="small"
          treatment="solid"
          style={photoStyles.remove}
          accessibilityLabel={`Remove ${file.name || 'image'}`}
          onPress={() => onRemove(file.uri)}
        />
      )}
    </Box>
  );
}

interface Props {
  /** Held above the sheet, so that closing it loses nothing. */
  form: MaintenanceRequestForm;
  onChangeForm: Dispatch<SetStateAction<MaintenanceRequestForm>>;
  onClose: () => void;
  onCreated: (failedPhotos: number) => void;
}

export function CreateRequestForm({ form, onChangeForm, onClose, onCreated }: Props) {
  const home = useSelector(selectResidentUnit);
  const createRequest = useCreateRequest();
  const tellWhoeverLeft = useRefusalNotice();
  const [photoError, setPhotoError] = useState<string>();
  const { run } = useTask();
  const { isSending } = form;
  const change = (part: Partial<MaintenanceRequestForm>) => onChangeForm((values) => ({ ...values, ...part }));
  const subCategories = CATEGORIES[form.category] ?? [];

  function removePhoto(uri: string) {
    change({ files: form.files.filter((other) => other.uri !== uri) });
    setPhotoError(undefined);
  }

  async function addPhotos() {
    const result = await pickPhotos(PICK).catch(() => undefined);
    if (!result) return setPhotoError('We couldn’t open your photos. Please try again.');
    if (result.status === 'denied') return setPhotoError('Allow photo access in Settings to add photos.');
    if (result.status !== 'picked') return;
    const { error } = validateFiles([...result.files, ...result.rejected.map(({ file }) => file)], form.files);
    setPhotoError(error ?? describeRejection(result.rejected, PICK));
    if (!error)
      change({
        files: [...form.files, ...result.files.filter(({ uri }) => !form.files.some((file) => file.uri === uri))],
      });
  }

  async function submit() {
    change({ isSending: true });
    await createRequest(form).then(
      (failedPhotos) => {
        if (failedPhotos === undefined) return;
        // The upload takes long enough for the member to leave meanwhile.
        if (failedPhotos > 0) tellWhoeverLeft(describeFailedPhotos(failedPhotos));
        onCreated(failedPhotos);
      },
      (error) => {
        console.warn('[MaintenanceRequest] Failed to create maintenance request:', error);
        const reason = getErrorMessage(error, 'Failed to create service request. Please try again.');
        showAlert('Request Failed', reason, [{ text: 'OK' }]);
      },
    );
    change({ isSending: false });
  }

  return (
    <ServiceSheet
      title="Report a problem"
      onClose={onClose}
      action={{
        content: 'Send request',
        isLoading: isSending,
        offReason:
          // The property's own system doesn't know the home, so trying again wouldn't help.
          (findMissingHomeField(home) &&
            'Your property can’t get requests from here yet. Please contact its office.') ||
          (!form.description.trim() && 'Tell us what’s wrong') ||
          (!form.category && 'Choose a category'),
        onPress: () => void run(submit),
      }}
    >
      <TextEntry
        label="What’s wrong?"
        multiline
        maxLength={1000}
        editable={!isSending}
        value={form.description}
        onChangeText={(description) => change({ description })}
      />
      <Choices
        label="Category"
        options={asOptions(Object.keys(CATEGORIES))}
        selected={[form.category]}
        onSelect={(category) => change({ category, subCategory: '' })}
      />
      {subCategories.length > 0 && (
        <Choices
          label="Type of problem"
          options={asOptions(subCategories)}
          selected={[form.subCategory]}
          onSelect={(subCategory) => change({ subCategory })}
        />
      )}
      <Choices
        label="Priority"
        options={asOptions(['Low', 'Medium', 'High'])}
        selected={[form.priority]}
        onSelect={(priority) => change({ priority })}
      />
      <Secondary.Xs>In an emergency, such as a flood or a smell of gas, call your property or 911.</Secondary.Xs>
      <SwitchRow
        title="Staff may enter while I’m out"
        isOn={form.propertyAccess}
        onChange={(propertyAccess) => change({ propertyAccess })}
      />
      <TextEntry
        label="Access notes (optional)"
        multiline
        maxLength={1000}
        editable={!isSending}
        value={form.accessNotes}
        onChangeText={(accessNotes) => change({ accessNotes })}
      />
      {isServiceRequestPicturesAllowed(home?.parameters) && (
        <Box gap="between-sm">
          <SpokenMessage
            text={pluralizeUnit({ count: form.files.length, singularUnitName: 'photo', showCount: true })}
          />
          <Box gap="between-lg" style={photoStyles.grid}>
            {form.files.map((file) => (
              <FileItem key={file.uri} file={file} onRemove={removePhoto} />
            ))}
          </Box>
          <PickButton behavior="fill" content="Add photos" leftIcon="camera-regular" onPick={addPhotos} />
          <Secondary.Xs>
            JPG or PNG{form.files.length > 0 ? ` · ${formatFileSize(totalSize(form.files))} of` : ', up to'}{' '}
            {MAX_TOTAL_SIZE_MB} MB
          </Secondary.Xs>
          <ErrorText>{photoError}</ErrorText>
        </Box>
      )}
    </ServiceSheet>
  );
}

export const photoStyles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  photo: { width: 68, height: 68, borderRadius: 12 },
  remove: { position: 'absolute', top: -8, right: -8 },
});
