import { crc32 } from 'node:zlib';
import { removePhotoLocation } from './photo-location';

const bytesOf = (text: string) => [...text].map((letter) => letter.charCodeAt(0));
const segment = (content: number[]) => [0xff, 0xe1, 0, content.length + 2, ...content];
const PIXELS = [0xff, 0xda, 0, 2, 1, 2, 3];

/** Two entries, the second of which leads to a block with one latitude: 40, 41 and 42 over 1. */
const EXIF = [
  ...bytesOf('Exif\0\0II'),
  ...[42, 0, 8, 0, 0, 0, 2, 0],
  ...[0x12, 0x01, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0],
  ...[0x25, 0x88, 4, 0, 1, 0, 0, 0, 38, 0, 0, 0],
  ...[0, 0, 0, 0, 1, 0],
  ...[2, 0, 5, 0, 3, 0, 0, 0, 52, 0, 0, 0],
  ...[40, 0, 0, 0, 1, 0, 0, 0, 41, 0, 0, 0, 1, 0, 0, 0, 42, 0, 0, 0, 1, 0, 0, 0],
];
const ORIENTATION = [0x12, 0x01, 3, 0, 1, 0, 0, 0, 6];

test.each<[string, number[], number[], boolean]>([
  ['its camera data', EXIF, [40, 0, 0, 0, 1, 0, 0, 0, 41], true],
  ['camera data that is cut off', EXIF.slice(0, -38), [0x25, 0x88], false],
  [
    'an editor’s notes',
    bytesOf('http://ns.adobe.com/xap/1.0/\0<x exif:GPSLatitude="40,41N"/>'),
    bytesOf('40,41N'),
    false,
  ],
])('a photo loses its location from %s, and nothing of the picture', (_, content, location, staysUpright) => {
  const photo = Uint8Array.from([0xff, 0xd8, ...segment(content), ...PIXELS]);
  const holds = (part: number[]) => photo.join().includes(part.join());
  expect(holds(location)).toBe(true);
  removePhotoLocation(photo);
  expect(holds(location)).toBe(false);
  expect(holds(ORIENTATION)).toBe(staysUpright);
  expect(holds(PIXELS)).toBe(true);
});

test.each([
  ['HEIC', [...bytesOf('\0\0\0\x18ftypheic....mdat'), ...EXIF]],
  ['WebP', [...bytesOf('RIFF....WEBPVP8X....EXIF'), EXIF.length - 6, 0, 0, 0, ...EXIF.slice(6)]],
])('a %s photo loses its location as well', (_, content) => {
  const photo = Uint8Array.from([...content, ...PIXELS]);
  const holds = (part: number[]) => photo.join().includes(part.join());
  expect(holds([40, 0, 0, 0, 1, 0, 0, 0, 41])).toBe(true);
  removePhotoLocation(photo);
  expect([holds([40, 0, 0, 0, 1, 0, 0, 0, 41]), holds(ORIENTATION), holds(PIXELS)]).toEqual([false, true, true]);
});

test('a PNG photo loses its location, and every part of it can still be read', () => {
  const sum = (bytes: number[]) =>
    [...new Uint8Array(new Uint32Array([crc32(Uint8Array.from(bytes))]).buffer)].reverse();
  const chunk = (type: string, content: number[]) => {
    const part = [...bytesOf(type), ...content];
    return [0, 0, 0, content.length, ...part, ...sum(part)];
  };
  const photo = Uint8Array.from([
    ...[0x89, ...bytesOf('PNG\r\n\x1a\n')],
    ...chunk('eXIf', EXIF.slice(6)),
    ...chunk('iTXt', bytesOf('XML:com.adobe.xmp\0\0\0\0\0<x exif:GPSLatitude="40,41N"/>')),
    ...chunk('IDAT', PIXELS),
  ]);
  removePhotoLocation(photo);
  const holds = (part: number[]) => photo.join().includes(part.join());
  expect([holds([40, 0, 0, 0, 1, 0, 0, 0, 41]), holds(bytesOf('40,41N'))]).toEqual([false, false]);
  expect([holds(ORIENTATION), holds(chunk('IDAT', PIXELS))]).toEqual([true, true]);
  for (let at = 8; at < photo.length; ) {
    const end = at + 8 + (photo[at + 3] ?? 0);
    expect([...photo.subarray(end, end + 4)]).toEqual(sum([...photo.subarray(at + 4, end)]));
    at = end + 4;
  }
});

test('other files stay as they are', () => {
  const file = Uint8Array.from(bytesOf('%PDF-1.7 Exif'));
  removePhotoLocation(file);
  expect(String.fromCharCode(...file)).toBe('%PDF-1.7 Exif');
});
