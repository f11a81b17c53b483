import { Directory, File, Paths } from 'expo-file-system';
import type { LocalFile } from '../file-picker/types';
import type { PdfStore } from './types';

const saved = new Map<string, LocalFile>();
const root = () => new Directory(Paths.cache, 'pdf');
let nextFolder = Date.now();

export const pdfStore: PdfStore = {
  async save(bytes, name) {
    // A folder for each file, because the share sheet shows the file's own name.
    const folder = new Directory(root(), String(nextFolder++));
    folder.create({ intermediates: true });
    const file = new File(folder, name);
    await file.write(bytes);
    const record = { uri: file.uri, name, type: 'application/pdf', size: bytes.length };
    saved.set(record.uri, record);
    return record;
  },
  find: (uri) => saved.get(uri),
  clear() {
    saved.clear();
    if (root().exists) root().delete();
  },
};
