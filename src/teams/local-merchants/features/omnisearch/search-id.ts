import { normalizeSearchQuery } from './rules';

export const OMNISEARCH_SEARCH_ID_NAMESPACE = '7b9e8f3a-4c2d-5e1f-8a6b-9c0d1e2f3a4b';

const rotate = (word: number, bits: number) => (word << bits) | (word >>> (32 - bits));

function mix(round: number, b: number, c: number, d: number) {
  if (round < 20) return ((b & c) | (~b & d)) + 0x5a827999;
  if (round < 40) return (b ^ c ^ d) + 0x6ed9eba1;
  if (round < 60) return ((b & c) | (b & d) | (c & d)) + 0x8f1bbcdc;
  return (b ^ c ^ d) + 0xca62c1d6;
}

type Words = [number, number, number, number, number];

/** The platforms' digests are asynchronous, and an id is needed while rendering. Not for anything secret. */
function sha1(message: Uint8Array): DataView {
  const padded = new Uint8Array(Math.ceil((message.length + 9) / 64) * 64);
  padded.set([...message, 0x80]);
  const input = new DataView(padded.buffer);
  input.setUint32(padded.length - 4, message.length * 8);

  let state: Words = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0];
  for (let offset = 0; offset < padded.length; offset += 64) {
    const words: number[] = [];
    const back = (count: number) => words.at(-count) ?? 0;
    let [a, b, c, d, e] = state;
    for (let round = 0; round < 80; round++) {
      words.push(round < 16 ? input.getInt32(offset + round * 4) : rotate(back(3) ^ back(8) ^ back(14) ^ back(16), 1));
      [a, b, c, d, e] = [(rotate(a, 5) + mix(round, b, c, d) + e + back(1)) | 0, a, rotate(b, 30), c, d];
    }
    state = [a, b, c, d, e].map((word, index) => (word + (state[index] ?? 0)) | 0) as Words;
  }

  const digest = new DataView(new ArrayBuffer(20));
  for (const [index, word] of state.entries()) digest.setInt32(index * 4, word);
  return digest;
}

/** A name-based UUID, version 5 (RFC 9562). */
function uuidV5(name: string, namespace: string): string {
  const prefix = namespace.match(/[\da-f]{2}/g)?.map((pair) => Number.parseInt(pair, 16)) ?? [];
  const digest = sha1(Uint8Array.from([...prefix, ...new TextEncoder().encode(name)]));
  digest.setUint8(6, (digest.getUint8(6) & 0x0f) | 0x50);
  digest.setUint8(8, (digest.getUint8(8) & 0x3f) | 0x80);
  const hex = Array.from(new Uint8Array(digest.buffer, 0, 16), (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** The same words within about a block get the same id. */
export const computeSearchId = (query: string, latitude: number, longitude: number) =>
  uuidV5(
    `${normalizeSearchQuery(query)}|${latitude.toFixed(3)}|${longitude.toFixed(3)}`,
    OMNISEARCH_SEARCH_ID_NAMESPACE,
  );
