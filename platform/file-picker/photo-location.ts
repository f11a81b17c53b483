const START_OF_IMAGE = 0xffd8;
const START_OF_PIXELS = 0xda;
const START_OF_PNG = 0x89504e47;
const PNG_SIGNATURE_SIZE = 8;
const PNG_TEXTS = ['tEXt', 'zTXt', 'iTXt'];
const APPLICATION_DATA = 0xe1;
const EXIF = 'Exif\0\0';
const GPS_TAG = 0x8825;
const ENTRY_SIZE = 12;
/** By the type of an entry's values, in bytes. */
const VALUE_SIZES = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8];

/** Blanks the block of coordinates, with the values that lie outside its entries. */
function blankCoordinates(exif: Uint8Array) {
  const view = new DataView(exif.buffer, exif.byteOffset, exif.byteLength);
  const isLittleEndian = exif[0] === 0x49;
  const short = (at: number) => view.getUint16(at, isLittleEndian);
  const long = (at: number) => view.getUint32(at, isLittleEndian);
  const entriesAt = (block: number) =>
    Array.from({ length: short(block) }, (_, index) => block + 2 + index * ENTRY_SIZE);

  const pointer = entriesAt(long(4)).find((entry) => short(entry) === GPS_TAG);
  if (pointer === undefined) return;
  const block = long(pointer + 8);
  const entries = entriesAt(block);
  for (const entry of entries) {
    const size = (VALUE_SIZES[short(entry + 2)] ?? 0) * long(entry + 4);
    if (size > 4) exif.fill(0, long(entry + 8), long(entry + 8) + size);
  }
  exif.fill(0, block, block + 2 + entries.length * ENTRY_SIZE);
}

function cleanExif(exif: Uint8Array) {
  try {
    blankCoordinates(exif);
  } catch {
    // What can't be read can't be checked.
    exif.fill(0);
  }
}

function clean(segment: Uint8Array) {
  if (!String.fromCharCode(...segment.subarray(0, EXIF.length)).startsWith(EXIF)) return void segment.fill(0);
  cleanExif(segment.subarray(EXIF.length));
}

/** HEIC photos hold the camera's data somewhere among their parts, after "Exif\0\0"; WebP ones after "EXIF" and its size. */
function cleanOtherPhoto(file: Uint8Array) {
  for (let at = file.indexOf(0x45); at !== -1; at = file.indexOf(0x45, at + 1)) {
    const name = String.fromCharCode(...file.subarray(at, at + 4));
    if (name !== 'Exif' && name !== 'EXIF') continue;
    const exif = file.subarray(at + (name === 'Exif' ? EXIF.length : 8));
    const start = String.fromCharCode(...exif.subarray(0, 4));
    if (start !== 'II*\0' && start !== 'MM\0*') continue;
    try {
      blankCoordinates(exif);
    } catch {
      // It only looked like the camera's data.
    }
  }
}

/** The checksum of a PNG's chunk. */
function crc32(bytes: Uint8Array) {
  let crc = ~0;
  for (const byte of bytes) {
    crc ^= byte;
    for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? (crc >>> 1) ^ 0xedb88320 : crc >>> 1;
  }
  return ~crc >>> 0;
}

/** A PNG holds the camera's data in a chunk of its own, and an editor's notes in texts that follow a keyword. */
function cleanPng(file: Uint8Array, view: DataView) {
  let at = PNG_SIGNATURE_SIZE;
  while (at + 12 <= file.length) {
    const end = at + 8 + view.getUint32(at);
    if (end + 4 > file.length) return;
    const type = String.fromCharCode(...file.subarray(at + 4, at + 8));
    const content = file.subarray(at + 8, end);
    const isText = PNG_TEXTS.includes(type);
    if (type === 'eXIf') cleanExif(content);
    if (isText) content.fill(0, Math.max(0, content.indexOf(0)));
    if (isText || type === 'eXIf') view.setUint32(end, crc32(file.subarray(at + 4, end)));
    at = end + 4;
  }
}

/**
 * Takes out, in place, where a JPEG, PNG, HEIC or WebP photo was taken. How it is turned stays, for the picture to be
 * upright.
 */
export function removePhotoLocation(file: Uint8Array): void {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  if (file.length < 4) return;
  if (view.getUint32(0) === START_OF_PNG) {
    cleanPng(file, view);
    return;
  }
  if (view.getUint16(0) !== START_OF_IMAGE) {
    cleanOtherPhoto(file);
    return;
  }
  let at = 2;
  while (at + 4 <= file.length && file[at] === 0xff && file[at + 1] !== START_OF_PIXELS) {
    const end = at + 2 + view.getUint16(at + 2);
    if (file[at + 1] === APPLICATION_DATA) clean(file.subarray(at + 4, end));
    at = end;
  }
}
