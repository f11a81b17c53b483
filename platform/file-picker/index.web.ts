import type * as Contract from './index';
import { removePhotoLocation } from './photo-location';
import { applyPickRules, typeFromName } from './rules';
import type { FormPart, LocalFile, PickOptions, PickResult } from './types';

async function withoutLocation(photo: File): Promise<Blob> {
  const bytes = new Uint8Array(await photo.arrayBuffer());
  removePhotoLocation(bytes);
  return new Blob([bytes], { type: photo.type });
}

async function receive(file: File): Promise<LocalFile> {
  const type = file.type || typeFromName(file.name);
  const content = type.startsWith('image/') ? await withoutLocation(file) : file;
  return { uri: URL.createObjectURL(content), name: file.name, type, size: file.size };
}

/** Must be called during a press, or the browser won't open its dialog. */
function choose(options: PickOptions, capture?: 'environment'): Promise<PickResult> {
  const input = document.createElement('input');
  input.type = 'file';
  input.hidden = true;
  input.accept = options.types?.join(',') ?? '';
  input.multiple = (options.limit ?? 1) > 1;
  if (capture) input.setAttribute('capture', capture);
  document.body.append(input);

  return new Promise((resolve) => {
    const finish = () => {
      const files = Array.from(input.files ?? [], receive);
      input.remove();
      resolve(
        files.length > 0 ? Promise.all(files).then((all) => applyPickRules(all, options)) : { status: 'cancelled' },
      );
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    input.click();
  });
}

export const pickPhotos: typeof Contract.pickPhotos = (options = {}) =>
  choose({ ...options, types: options.types ?? ['image/*'] });

/** A phone's browser opens the camera; a desktop's offers its files. */
export const takePhoto: typeof Contract.takePhoto = (options = {}) =>
  choose({ ...options, types: options.types ?? ['image/*'] }, 'environment');

export const pickDocuments: typeof Contract.pickDocuments = (options = {}) => choose(options);

export const readBytes: typeof Contract.readBytes = async ({ uri }) =>
  new Uint8Array(await (await fetch(uri)).arrayBuffer());

export const toFormPart = async (file: LocalFile): Promise<FormPart> =>
  new Blob([await readBytes(file)], { type: file.type });
