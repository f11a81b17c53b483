/** One H.264 picture, in the order of decoding. */
export interface Frame {
  data: Buffer;
  isKey: boolean;
}

interface Clip {
  width: number;
  height: number;
  fps: number;
  /** The decoder configuration record (`avcC`). */
  description: Buffer;
  frames: Frame[];
}

const u8 = (...values: number[]) => Buffer.from(values);

function u16(...values: number[]): Buffer {
  const bytes = Buffer.alloc(values.length * 2);
  for (const [index, value] of values.entries()) bytes.writeUInt16BE(value, index * 2);
  return bytes;
}

function u32(...values: number[]): Buffer {
  const bytes = Buffer.alloc(values.length * 4);
  for (const [index, value] of values.entries()) bytes.writeUInt32BE(value, index * 4);
  return bytes;
}

function box(type: string, ...parts: Buffer[]): Buffer {
  const content = Buffer.concat(parts);
  return Buffer.concat([u32(content.length + 8), Buffer.from(type, 'latin1'), content]);
}

const IDENTITY = u32(0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000);
const FLAGS = u32(0);

/** Writes a silent MP4 whose index comes first, so that it plays while it loads. */
export function writeMp4({ width, height, fps, description, frames }: Clip): Buffer {
  const count = frames.length;
  const keys = frames.flatMap(({ isKey }, index) => (isKey ? [index + 1] : []));
  const name = Buffer.from('VideoHandler\0', 'latin1');

  const sampleEntry = box(
    'avc1',
    u8(0, 0, 0, 0, 0, 0),
    u16(1, 0, 0, 0, 0, 0, 0, 0, 0, width, height),
    u32(0x480000, 0x480000, 0),
    u16(1),
    Buffer.alloc(32),
    u16(24, 0xffff),
    box('avcC', description),
  );
  const index = (firstByte: number) =>
    box(
      'moov',
      box('mvhd', FLAGS, u32(0, 0, fps, count, 0x10000), u16(0x100, 0), u32(0, 0), IDENTITY, Buffer.alloc(24), u32(2)),
      box(
        'trak',
        box('tkhd', u32(3, 0, 0, 1, 0, count, 0, 0), u16(0, 0, 0, 0), IDENTITY, u32(width * 0x10000, height * 0x10000)),
        box(
          'mdia',
          box('mdhd', FLAGS, u32(0, 0, fps, count), u16(0x55c4, 0)),
          box('hdlr', FLAGS, u32(0), Buffer.from('vide', 'latin1'), u32(0, 0, 0), name),
          box(
            'minf',
            box('vmhd', u32(1), u16(0, 0, 0, 0)),
            box('dinf', box('dref', FLAGS, u32(1), box('url ', u32(1)))),
            box(
              'stbl',
              box('stsd', FLAGS, u32(1), sampleEntry),
              box('stts', FLAGS, u32(1, count, 1)),
              box('stss', FLAGS, u32(keys.length, ...keys)),
              box('stsc', FLAGS, u32(1, 1, count, 1)),
              box('stsz', FLAGS, u32(0, count, ...frames.map(({ data }) => data.length))),
              box('stco', FLAGS, u32(1, firstByte)),
            ),
          ),
        ),
      ),
    );
  const type = box('ftyp', Buffer.from('isom\0\0\x02\0isomiso2avc1mp41', 'latin1'));
  const firstByte = type.length + index(0).length + 8;
  return Buffer.concat([type, index(firstByte), box('mdat', ...frames.map(({ data }) => data))]);
}
