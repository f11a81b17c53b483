import type * as Contract from './index';
import { removePhotoLocation } from './photo-location';
import { applyPickRules, typeFromName } from './rules';
import type { FormPart, LocalFile, PickOptions, PickResult } from './types';

const describe = (file: File): LocalFile => ({
  uri: URL.createObjectURL(file),
  name: file.name,
  type: file.type || typeFromName(file.name),
  size: file.size,
});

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
      const files = Array.from(input.files ?? [], describe);
      input.remove();
      resolve(files.length > 0 ? applyPickRules(files, options) : { status: 'cancelled' });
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

/** Phones' photo pickers leave out where a photo was taken; a browser gives the file as it is. */
export async function toFormPart(file: LocalFile): Promise<FormPart> {
  const bytes = await readBytes(file);
  removePhotoLocation(bytes);
  return new Blob([bytes], { type: file.type });
}
