import type { LocalFile } from '../file-picker/types';
import type { PdfStore } from './types';

const saved = new Map<string, LocalFile>();

export const pdfStore: PdfStore = {
  async save(bytes, name) {
    const type = 'application/pdf';
    const record = { uri: URL.createObjectURL(new Blob([bytes], { type })), name, type, size: bytes.length };
    saved.set(record.uri, record);
    return record;
  },
  find: (uri) => saved.get(uri),
  clear() {
    for (const uri of saved.keys()) URL.revokeObjectURL(uri);
    saved.clear();
  },
};
