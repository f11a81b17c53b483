export type CborValue = number | string | Uint8Array | boolean | null | CborValue[] | Map<CborValue, CborValue>;

/** Reads the one value at the start of the bytes and says where it ends. Only what authenticators send. */
export function readCbor(bytes: Uint8Array, start = 0): { value: CborValue; end: number } {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  let at = start;

  function readLength(short: number): number {
    if (short < 24) return short;
    const size = 2 ** (short - 24);
    if (size > 4) throw new Error('This CBOR value is too long');
    const place = at;
    at += size;
    if (size === 1) return view.getUint8(place);
    return size === 2 ? view.getUint16(place) : view.getUint32(place);
  }

  function readBytes(length: number): Uint8Array {
    if (at + length > bytes.length) throw new Error('The CBOR data ends too early');
    at += length;
    return bytes.subarray(at - length, at);
  }

  function read(): CborValue {
    const head = view.getUint8(at);
    at += 1;
    const kind = head >> 5;
    if (kind === 7) return readSimple(head & 31);
    const length = readLength(head & 31);
    switch (kind) {
      case 0:
        return length;
      case 1:
        return -1 - length;
      case 2:
        return readBytes(length);
      case 3:
        return new TextDecoder().decode(readBytes(length));
      case 4:
        return Array.from({ length }, read);
      case 5:
        return new Map(Array.from({ length }, () => [read(), read()] as const));
      default:
        throw new Error('Nobody sends tagged CBOR values');
    }
  }

  const value = read();
  return { value, end: at };
}

function readSimple(code: number): CborValue {
  if (code === 20 || code === 21) return code === 21;
  if (code === 22) return null;
  throw new Error('Nobody sends such a CBOR value');
}
