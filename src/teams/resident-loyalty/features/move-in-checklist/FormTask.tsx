import type {
  ChecklistAttachment,
  ChecklistFormComponent,
  ChecklistItem,
  FormResponse,
  ItemKey,
} from '@core/features/move-in-checklist/types';
import { useGetDocumentDownloadUrlMutation } from '@core/features/resident-services/requests';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { LinkRow } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Box } from '@kit/styles/Box';
import { showAlert } from '@platform/alert';
import { pickDocuments } from '@platform/file-picker';
import { uploadToSignedUrl } from '@platform/upload';
import { useState } from 'react';
import { Choices, openWebUrl, showFailure } from '../../parts/service-page';
import {
  useDeleteChecklistAttachmentsMutation,
  useGetChecklistFileUrlsMutation,
  useGetChecklistUploadUrlMutation,
  useUpdateChecklistItemMutation,
} from './requests';
import { answersOf, componentsOf, formatAllowedTypes, isAnswered, isApproved, signedUrlToGcsUri } from './rules';

const on = (time?: string | null) => (time ? ` on ${formatDate(new Date(time), 'MMM D, h:mm A')}` : '');
function statusOf(file: ChecklistAttachment, item: ChecklistItem) {
  if (file.approvalStatus === 'APPROVED') return `Approved${on(file.approvalDate)}`;
  if (file.approvalStatus === 'REJECTED') return 'Rejected';
  return item.approvalRequired ? 'Pending approval' : `Uploaded${on(item.completionTime)}`;
}

export function FormTask({ item, task, onDone }: { item: ChecklistItem; task: ItemKey; onDone: () => void }) {
  const [answers, setAnswers] = useState(answersOf(item));
  const [isUploading, setIsUploading] = useState(false);
  const [update, { isLoading }] = useUpdateChecklistItemMutation();
  const [getUploadUrl] = useGetChecklistUploadUrlMutation();
  const [getFileUrls] = useGetChecklistFileUrlsMutation();
  const [deleteFiles] = useDeleteChecklistAttachmentsMutation();
  const [getDocumentUrl] = useGetDocumentDownloadUrlMutation();
  const components = componentsOf(item);
  const answer = (id: string, value: FormResponse[string]) => setAnswers((all) => ({ ...all, [id]: value }));
  const filesOf = (id: string) => [answers[id] ?? []].flat().map(String);

  async function addFile({ id, validation }: ChecklistFormComponent) {
    const types = validation?.allowed_types;
    const result = await pickDocuments({ types });
    if (result.status !== 'picked') return;
    const [file] = result.files;
    if (!file) return showFailure(`Choose one of these file types: ${formatAllowedTypes(types ?? [])}`);
    setIsUploading(true);
    await getUploadUrl({ ...task, fileName: file.name })
      .unwrap()
      .then(async ({ signedUrl }) => {
        await uploadToSignedUrl(signedUrl, file);
        answer(id, [...filesOf(id), signedUrlToGcsUri(signedUrl)]);
      })
      .catch(() => showFailure('We couldn’t upload that file. Please try again.'));
    setIsUploading(false);
  }

  const openFile = (uri: string) =>
    getFileUrls(task)
      .unwrap()
      .then((urls) => openWebUrl(urls[uri]))
      .catch(() => showAlert('Error', 'Unable to open file. Please try again.'));
  const openLink = async ({ documentId, url }: ChecklistFormComponent) =>
    openWebUrl(documentId ? (await getDocumentUrl({ documentId })).data?.url : url).catch(() =>
      showAlert('Error', 'Unable to open document. Please try again.'),
    );

  async function deleteFile(uri: string) {
    if ((await deleteFiles({ ...task, gcsUris: [uri] })).error)
      return showAlert('Error', 'Failed to delete file. Please try again.');
    setAnswers((all) =>
      Object.fromEntries(
        Object.entries(all).map(([id, value]) => [
          id,
          Array.isArray(value) ? value.filter((other) => other !== uri) : value,
        ]),
      ),
    );
  }

  async function submit() {
    if ((await update({ ...task, formResponse: answers })).error)
      return showFailure('We couldn’t submit this task. Please try again.');
    onDone();
  }

  function field(component: ChecklistFormComponent) {
    const { id, type, label, options = [] } = component;
    if (type === 'INPUT_TEXT')
      return (
        <TextEntry key={id} label={label} value={String(answers[id] ?? '')} onChangeText={(text) => answer(id, text)} />
      );
    if (type === 'SINGLE_SELECT')
      return (
        <Choices
          key={id}
          label={label}
          options={options.map((option) => ({ value: option.id, label: option.label }))}
          selected={[answers[id]]}
          onSelect={(value) => answer(id, value)}
        />
      );
    if (type === 'CHECKBOX')
      return <SwitchRow key={id} title={label} isOn={answers[id] === true} onChange={(isOn) => answer(id, isOn)} />;
    if (type === 'FILE_UPLOAD')
      return (
        <LinkRow
          key={id}
          icon="document-lines-regular"
          title={label}
          note={isUploading ? 'Uploading…' : `${filesOf(id).length} attached`}
          isDisabled={isUploading}
          onPress={() => addFile(component)}
        />
      );
    return <LinkRow key={id} isExternal title={label} onPress={() => openLink(component)} />;
  }

  return (
    <>
      {components.map(field)}
      {item.attachments?.map((file) => (
        <Box key={file.gcsUri}>
          <LinkRow isExternal title={file.fileName} note={statusOf(file, item)} onPress={() => openFile(file.gcsUri)} />
          {!isApproved(item) && file.approvalStatus !== 'APPROVED' && (
            <Button
              content="Remove file"
              size="small"
              color="secondary"
              onPress={() =>
                showAlert('Remove File', 'Are you sure you want to delete this file?', [
                  { text: 'Cancel', isCancel: true },
                  { text: 'Delete', isDestructive: true, onPress: () => deleteFile(file.gcsUri) },
                ])
              }
            />
          )}
        </Box>
      ))}
      <Button
        behavior="fill"
        content="Submit"
        isLoading={isLoading}
        isDisabled={isUploading || !components.every((one) => isAnswered(one, answers[one.id]))}
        onPress={submit}
      />
    </>
  );
}
