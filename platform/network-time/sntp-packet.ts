/** The protocol counts seconds from 1900 in 32 bits and starts again from 0 in 2036. */
const UNIX_EPOCH = 2_208_988_800;
const ERA = 2 ** 32;
const LENGTH = 48;
const ORIGINATE = 24;
const RECEIVE = 32;
const TRANSMIT = 40;

/** A question to a time server. Its last 8 bytes are random; the answer repeats them. */
export function makeQuestion(): Uint8Array {
  const packet = new Uint8Array(LENGTH);
  packet[0] = 0b00_100_011; // version 4, client
  for (let index = TRANSMIT; index < LENGTH; index++) packet[index] = Math.floor(Math.random() * 256);
  return packet;
}

function readTime(view: DataView, at: number): number {
  const seconds = view.getUint32(at);
  const era = seconds < ERA / 2 ? ERA : 0;
  return (seconds + era - UNIX_EPOCH) * 1000 + (view.getUint32(at + 4) / ERA) * 1000;
}

/** When the server got the question and when it answered; throws for anything that is no answer to the question. */
export function readAnswer(answer: Uint8Array, question: Uint8Array): { receivedAt: number; sentAt: number } {
  if (answer.length < LENGTH) throw new Error('The answer is too short');
  const [flags = 0, stratum = 0] = answer;
  const isServer = (flags & 0b111) === 4;
  const isSynchronised = flags >> 6 !== 3 && stratum > 0 && stratum < 16;
  if (!isServer || !isSynchronised) throw new Error('The server does not know the time');
  for (let index = 0; index < 8; index++) {
    if (answer[ORIGINATE + index] !== question[TRANSMIT + index])
      throw new Error('The answer belongs to another question');
  }
  const view = new DataView(answer.buffer, answer.byteOffset, answer.byteLength);
  return { receivedAt: readTime(view, RECEIVE), sentAt: readTime(view, TRANSMIT) };
}
