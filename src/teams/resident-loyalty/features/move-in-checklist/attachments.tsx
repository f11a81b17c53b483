import type {
  ChecklistAttachment,
  ChecklistFormComponent,
  ChecklistItem,
  ItemKey,
} from '@core/features/move-in-checklist/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { pluralizeUnit } from '@core/services/text/words';
import { formatDate } from '@core/services/time/date-pattern';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { showAlert } from '@platform/alert';
import { StyleSheet, View } from 'react-native';
import { PickButton } from '../../parts/PickButton';
import { openWebUrl } from '../../parts/service-page';
import { formatAllowedTypes } from './files';
import { useDeleteChecklistAttachmentsMutation, useGetChecklistFileUrlsMutation } from './requests';
import { canDeleteSubmittedChecklistAttachments } from './rules';
import { allowedTypesOf, type useChecklistFileUpload } from './use-checklist-file-upload';

const on = (time?: string | null) => (time ? ` on ${formatDate(new Date(time), 'MMM D, h:mm A')}` : '');
function statusOf(file: ChecklistAttachment, item: ChecklistItem) {
  if (file.approvalStatus === 'APPROVED') return `Approved${on(file.approvalDate)}`;
  if (file.approvalStatus === 'REJECTED') return 'Rejected';
  return item.approvalRequired ? 'Pending approval' : `Uploaded${on(item.completionTime)}`;
}

function FileRow({
  name,
  status,
  onOpen,
  onDelete,
}: {
  name: string;
  status: string;
  onOpen?: () => void;
  onDelete?: () => void;
}) {
  const Body = onOpen ? PressTarget : View;
  return (
    <Box gap="between-sm" style={styles.row}>
      <Body onPress={onOpen} style={styles.file}>
        <Thumbnail icon="document-lines-regular" />
        <Box flex={1}>
          <Strong.Xxs numberOfLines={1}>{name}</Strong.Xxs>
          <Secondary.Xs>{status}</Secondary.Xs>
        </Box>
      </Body>
      {onDelete && (
        <ButtonIconCore
          icon="trash-regular"
          style={styles.remove}
          size="small"
          color="secondary"
          accessibilityLabel={`Remove ${name}`}
          onPress={onDelete}
        />
      )}
    </Box>
  );
}

export function SubmittedFiles({ item, task }: { item: ChecklistItem; task: ItemKey }) {
  const [getFileUrls] = useGetChecklistFileUrlsMutation();
  const [deleteFiles] = useDeleteChecklistAttachmentsMutation();
  const open = (uri: string) =>
    getFileUrls(task)
      .unwrap()
      .then((urls) => openWebUrl(urls[uri]))
      .catch((error) => showAlert('Error', getErrorMessage(error, 'Unable to open file. Please try again.')));
  const remove = (uri: string) =>
    deleteFiles({ ...task, gcsUris: [uri] })
      .unwrap()
      .catch((error) => showAlert('Error', getErrorMessage(error, 'Failed to delete file. Please try again.')));
  const askToRemove = (uri: string) =>
    showAlert('Remove File', 'Are you sure you want to delete this file?', [
      { text: 'Cancel', isCancel: true },
      { text: 'Delete', isDestructive: true, onPress: () => remove(uri) },
    ]);

  return item.attachments.map((file) => {
    const canDelete = file.gcsUri && file.approvalStatus !== 'APPROVED' && canDeleteSubmittedChecklistAttachments(item);
    return (
      <FileRow
        key={file.gcsUri || file.fileName}
        name={file.fileName}
        status={statusOf(file, item)}
        onOpen={file.gcsUri ? () => open(file.gcsUri) : undefined}
        onDelete={canDelete ? () => askToRemove(file.gcsUri) : undefined}
      />
    );
  });
}

export function FileField({
  component,
  uploads,
}: {
  component: ChecklistFormComponent;
  uploads: ReturnType<typeof useChecklistFileUpload>;
}) {
  const { id, label, validation } = component;
  const types = allowedTypesOf(component);
  const least = validation?.min_files ?? 1;
  const files = uploads.files.filter(({ fieldId }) => fieldId === id);
  return (
    <Box gap="between-sm">
      <Box>
        <Label.Md>{label}</Label.Md>
        <Secondary.Xs>{formatAllowedTypes(types) + (least > 1 ? ` · at least ${least} files` : '')}</Secondary.Xs>
      </Box>
      <SpokenMessage text={pluralizeUnit({ count: files.length, singularUnitName: 'file', showCount: true })} />
      {files.map(({ fileName, gcsUri }) => (
        <FileRow key={gcsUri} name={fileName} status="Ready to submit" onDelete={() => uploads.removeFile(gcsUri)} />
      ))}
      <Box gap="between-sm" style={styles.buttons}>
        {types.some((type) => type.startsWith('image/')) && (
          <PickButton
            size="small"
            content="Add photo"
            leftIcon="camera-regular"
            onPick={() => uploads.addFiles(component, 'photos')}
          />
        )}
        <PickButton
          size="small"
          content="Add file"
          leftIcon="document-lines-regular"
          onPick={() => uploads.addFiles(component, 'documents')}
        />
      </Box>
      {uploads.uploadingFieldId === id && <Secondary.Xs aria-live="polite">Uploading…</Secondary.Xs>}
      {uploads.error?.fieldId === id && <ErrorText>{uploads.error.text}</ErrorText>}
    </Box>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  file: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  remove: { alignSelf: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap' },
});
