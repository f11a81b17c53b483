import type { ChecklistAttachment, ChecklistFormComponent, ItemKey } from '@core/features/move-in-checklist/types';
import { pickDocuments, pickPhotos } from '@platform/file-picker';
import { describeRejection } from '@platform/file-picker/rules';
import type { LocalFile } from '@platform/file-picker/types';
import { uploadToSignedUrl } from '@platform/upload';
import { useState } from 'react';
import { extractSlots, findFreeSlots, formatAllowedTypes, inferContentType, validateFileType } from './files';
import { useGetChecklistUploadUrlsMutation } from './requests';

const FILES_PER_PICK = 10;
/** What the storage takes. */
const MAX_BYTES = 25 * 1024 * 1024;
const DEFAULT_TYPES = ['image/jpeg', 'image/png', 'application/pdf'];
export const allowedTypesOf = ({ validation }: ChecklistFormComponent) => validation?.allowed_types ?? DEFAULT_TYPES;

export interface UploadedFile {
  fieldId: string;
  fileName: string;
  gcsUri: string;
}

interface Options {
  task: ItemKey;
  submitted: ChecklistAttachment[];
  /** In storage, but not yet submitted with the task. */
  files: UploadedFile[];
  onChangeFiles: (change: (files: UploadedFile[]) => UploadedFile[]) => void;
}

export function useChecklistFileUpload({ task, submitted, files, onChangeFiles }: Options) {
  const [getUploadUrls] = useGetChecklistUploadUrlsMutation();
  const [uploadingFieldId, setUploadingFieldId] = useState<string>();
  const [error, setError] = useState<{ fieldId: string; text: string }>();
  const [submittedCount, setSubmittedCount] = useState(submitted.length);
  if (submitted.length !== submittedCount) {
    setSubmittedCount(submitted.length);
    // One that was removed has made room.
    setError(undefined);
  }

  async function upload(fieldId: string, picked: LocalFile[]) {
    const response = await getUploadUrls({ ...task, fieldId, fileNames: picked.map(({ name }) => name) }).unwrap();
    const taken = [...submitted, ...files].map(({ gcsUri }) => gcsUri);
    const slots = findFreeSlots(response, fieldId, taken);
    // The property takes a certain number of files, and another try would fail as well.
    const isFull = slots.length < picked.length && extractSlots(response).length > 0;
    const results = await Promise.allSettled(
      picked.map(async ({ uri, name }, index) => {
        const slot = slots[index];
        if (!slot) throw new Error('No upload slot');
        await uploadToSignedUrl(slot.signedUrl, { uri, type: inferContentType(name) });
        return { fieldId, fileName: name, gcsUri: slot.gcsUri };
      }),
    );
    return { isFull, uploaded: results.flatMap((result) => (result.status === 'fulfilled' ? result.value : [])) };
  }

  async function addFiles(component: ChecklistFormComponent, source: 'photos' | 'documents') {
    const { id: fieldId } = component;
    const types = allowedTypesOf(component);
    const fail = (text: string) => setError({ fieldId, text });
    const options = { types, limit: FILES_PER_PICK, maxBytes: MAX_BYTES };
    const result = await (source === 'photos' ? pickPhotos : pickDocuments)(options).catch(() => undefined);
    if (!result) return fail('We couldn’t open your files. Please try again.');
    if (result.status === 'denied') return fail('Allow photo access in Settings to add photos.');
    if (result.status !== 'picked') return;
    const picked = [...result.files, ...result.rejected.map(({ file }) => file)];
    if (!picked.every(({ type }) => validateFileType(type, types)))
      return fail(`Choose one of these file types: ${formatAllowedTypes(types)}`);
    if (picked.length > FILES_PER_PICK) return fail(`You can add up to ${FILES_PER_PICK} files at a time.`);
    const rejection = describeRejection(result.rejected, options);
    if (rejection) return fail(rejection);

    setError(undefined);
    setUploadingFieldId(fieldId);
    const { uploaded, isFull } = await upload(fieldId, picked)
      .catch(() => ({ uploaded: [], isFull: false }))
      .finally(() => setUploadingFieldId(undefined));
    onChangeFiles((known) => [...known, ...uploaded]);
    const failed = picked.length - uploaded.length;
    if (isFull) fail('There’s no room for more files here. Remove one to add another.');
    else if (failed > 0) fail(`We couldn’t upload ${failed === 1 ? '1 file' : `${failed} files`}. Please try again.`);
  }

  function removeFile(gcsUri: string) {
    setError(undefined);
    onChangeFiles((known) => known.filter((file) => file.gcsUri !== gcsUri));
  }
  return { files, uploadingFieldId, error, addFiles, removeFile };
}
