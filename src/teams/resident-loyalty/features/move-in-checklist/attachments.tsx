/*
 * Lists the files of a checklist task, both those already submitted and those picked but not yet
 * sent, and offers to open, remove or add them. Both kinds share one row, which adapts to the
 * callbacks it is given. Submitted files act through the mutations in requests.ts, so removing one
 * changes the checklist on the server. Picked files live in the state of the upload hook, which
 * the caller owns and passes in, and removing one goes through that hook.
 */
import { useTask } from '@app/shared/tasks/use-task';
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
import { DISABLED_CONTENT_OPACITY } from '@kit/controls/rows/row-spacing';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { showAlert } from '@platform/alert';
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { PickButton } from '../../parts/PickButton';
import { openWebUrl } from '../../parts/service-page';
import { formatAllowedTypes } from './files';
import { useDeleteChecklistAttachmentsMutation, useGetChecklistFileUrlsMutation } from './requests';
import { canDeleteSubmittedChecklistAttachments } from './rules';
import { allowedTypesOf, type useChecklistFileUpload } from './use-checklist-file-upload';

/**
 * Gives an empty text without a time, so that a file approved at an unknown time reads just
 * "Approved".
 */
const on = (time?: string | null) => (time ? ` on ${formatDate(new Date(time), 'MMM D, h:mm A')}` : '');
/**
 * The file's own verdict comes first. Without one, a task that needs approval makes the file
 * pending; otherwise the completion time of the task stands in as the time of upload.
 */
function statusOf(file: ChecklistAttachment, item: ChecklistItem) {
  if (file.approvalStatus === 'APPROVED') return `Approved${on(file.approvalDate)}`;
  if (file.approvalStatus === 'REJECTED') return 'Rejected';
  return item.approvalRequired ? 'Pending approval' : `Uploaded${on(item.completionTime)}`;
}

/**
 * The callbacks decide what the row can do: without onOpen the name can't be pressed, and without
 * onDelete there is no remove button. While busy, both are disabled and the name is dimmed.
 */
function FileRow({
  name,
  status,
  isBusy,
  onOpen,
  onDelete,
}: {
  name: string;
  status: string;
  isBusy?: boolean;
  onOpen?: () => void;
  onDelete?: () => void;
}) {
  return (
    <Box gap="between-sm" style={styles.row}>
      <PressTarget
        isInteractive={onOpen !== undefined}
        isDisabled={isBusy}
        onPress={onOpen}
        style={[styles.file, isBusy && { opacity: DISABLED_CONTENT_OPACITY }]}
      >
        <Thumbnail icon="document-lines-regular" />
        <Box flex={1}>
          <Strong.Xxs numberOfLines={1}>{name}</Strong.Xxs>
          <Secondary.Xs>{status}</Secondary.Xs>
        </Box>
      </PressTarget>
      {onDelete && (
        <ButtonIconCore
          icon="trash-regular"
          style={styles.remove}
          size="small"
          color="secondary"
          accessibilityLabel={`Remove ${name}`}
          isDisabled={isBusy}
          onPress={onDelete}
        />
      )}
    </Box>
  );
}

/**
 * Each row has its own task state, so opening or deleting one file leaves the other rows usable.
 */
function SubmittedFile({ file, item, task }: { file: ChecklistAttachment; item: ChecklistItem; task: ItemKey }) {
  const { gcsUri, fileName, approvalStatus } = file;
  const [getFileUrls] = useGetChecklistFileUrlsMutation();
  const [deleteFiles] = useDeleteChecklistAttachmentsMutation();
  const navigation = useNavigation();
  // Opening and removing share this one runner, so the row is busy during either. Its message is
  // about opening, which is why remove handles its own failure.
  const { isRunning, run } = useTask('Unable to open file. Please try again.', (reason) => showAlert('Error', reason));
  async function open() {
    const urls = await getFileUrls(task).unwrap();
    // Fetching the addresses takes time, and the resident may have gone to another screen by then.
    // Without this check the file would open on top of that screen. The response is keyed by
    // gcsUri and covers the task, not just this file.
    if (navigation.isFocused()) await openWebUrl(urls[gcsUri]);
  }
  // The failure is caught here to show the text for deleting. If it reached the runner, the
  // resident would read that the file can't be opened.
  const remove = () =>
    deleteFiles({ ...task, gcsUris: [gcsUri] })
      .unwrap()
      .catch((error) => showAlert('Error', getErrorMessage(error, 'Failed to delete file. Please try again.')));
  // Nothing is sent until the resident confirms, and the row turns busy only from then on.
  const askToRemove = () =>
    showAlert('Remove File', 'Are you sure you want to delete this file?', [
      { text: 'Cancel', isCancel: true },
      { text: 'Delete', isDestructive: true, onPress: () => void run(remove) },
    ]);
  // Deleting needs a gcsUri to name the file, and approval of either the file or the whole task
  // rules it out. A rejected file can therefore still be removed, unless its task is approved.
  const canDelete = gcsUri && approvalStatus !== 'APPROVED' && canDeleteSubmittedChecklistAttachments(item);
  return (
    <FileRow
      name={fileName}
      status={statusOf(file, item)}
      isBusy={isRunning}
      onOpen={gcsUri ? () => void run(open) : undefined}
      onDelete={canDelete ? askToRemove : undefined}
    />
  );
}

/**
 * A file without a gcsUri falls back to its name as the key.
 */
export const SubmittedFiles = ({ item, task }: { item: ChecklistItem; task: ItemKey }) =>
  item.attachments.map((file) => (
    <SubmittedFile key={file.gcsUri || file.fileName} file={file} item={item} task={task} />
  ));

/**
 * One upload hook serves the whole form, so its files, progress and error are matched to this
 * field by id. Otherwise an upload for one field would also show up under the others.
 */
export function FileField({
  component,
  uploads,
}: {
  component: ChecklistFormComponent;
  uploads: ReturnType<typeof useChecklistFileUpload>;
}) {
  const { id, label, validation } = component;
  const types = allowedTypesOf(component);
  // A field that sets no minimum needs one file, as in isAnswered, and says nothing about it. With
  // min_files 2 the hint ends in "at least 2 files".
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
