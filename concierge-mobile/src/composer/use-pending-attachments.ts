import type { LocalFile } from '@platform/file-picker/types';
import { useState } from 'react';
import { useConciergeToast } from '../provider/host-contexts';

const MAX_ATTACHMENTS = 10;
const MAX_MEGABYTES = 10;

export interface PendingAttachment {
  /** The file's address on the device. */
  id: string;
  file: LocalFile;
  uploadState?: 'uploading' | 'failed';
  /** From 0 to 100. */
  uploadProgress?: number;
}

export type PendingAttachments = ReturnType<typeof usePendingAttachments>;

export function usePendingAttachments() {
  const toast = useConciergeToast();
  const [list, setList] = useState<PendingAttachment[]>([]);

  return {
    list,
    add(files: LocalFile[]) {
      const fresh = files.filter(({ uri }) => !list.some(({ id }) => id === uri));
      const accepted = fresh
        .filter(({ size }) => size <= MAX_MEGABYTES * 2 ** 20)
        .slice(0, MAX_ATTACHMENTS - list.length);
      if (accepted.length < fresh.length)
        toast.show(`You can send up to ${MAX_ATTACHMENTS} photos of ${MAX_MEGABYTES} MB each.`, 'warning');
      setList((held) => [...held, ...accepted.map((file) => ({ id: file.uri, file }))]);
    },
    remove: (ids: string[]) => setList((held) => held.filter(({ id }) => !ids.includes(id))),
    update: (ids: string[], changes: Pick<PendingAttachment, 'uploadState' | 'uploadProgress'>) =>
      setList((held) => held.map((entry) => (ids.includes(entry.id) ? { ...entry, ...changes } : entry))),
  };
}
