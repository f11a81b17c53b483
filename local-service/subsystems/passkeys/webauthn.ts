import { createHash, createPublicKey, type JsonWebKey, verify } from 'node:crypto';
import { type CborValue, readCbor } from './cbor.ts';

/** What the server asked a device to sign, and as whom. */
export interface Expected {
  challenge: string;
  /** The host of the program's web site; devices keep passkeys under this name. */
  rpId: string;
}

export interface RegisteredKey {
  /** Base64url. */
  credentialId: string;
  publicKey: JsonWebKey;
  aaguid: string;
  signCount: number;
}

/** In the order in which the server likes them: ES256, RS256. */
export const SIGNATURE_ALGORITHMS = [-7, -257];

const PRESENT = 0x01;
const VERIFIED = 0x04;
const HAS_KEY = 0x40;

const bytesOf = (base64url: string) => Buffer.from(base64url, 'base64url');
const sha256 = (data: Uint8Array | string) => createHash('sha256').update(data).digest();

function check(holds: boolean, what: string): asserts holds {
  if (!holds) throw new Error(`Passkey refused: ${what}`);
}

/** Apps on phones name themselves; browsers name the page, which must be the program's. */
const isOwnOrigin = (origin: string, rpId: string) =>
  origin.startsWith('android:apk-key-hash:') || new URL(origin).hostname === rpId;

function checkClientData(clientDataJSON: string, type: string, { challenge, rpId }: Expected) {
  const client = JSON.parse(bytesOf(clientDataJSON).toString()) as Record<'type' | 'challenge' | 'origin', string>;
  check(client.type === type, 'made for another purpose');
  check(client.challenge === challenge, 'another challenge was signed');
  check(isOwnOrigin(client.origin, rpId), 'made on another site');
}

function readAuthenticatorData(data: Uint8Array, rpId: string) {
  check(data.length >= 37, 'its data is too short');
  const flags = data[32] as number;
  check(sha256(rpId).equals(data.subarray(0, 32)), 'made for another site');
  check((flags & PRESENT) !== 0, 'nobody was there');
  check((flags & VERIFIED) !== 0, 'the device did not check who was there');
  return { flags, signCount: Buffer.from(data).readUInt32BE(33) };
}

function toJsonWebKey(key: Map<CborValue, CborValue>): JsonWebKey {
  const text = (label: number) => Buffer.from(key.get(label) as Uint8Array).toString('base64url');
  const algorithm = key.get(3);
  if (algorithm === -7) return { kty: 'EC', crv: 'P-256', x: text(-2), y: text(-3) };
  check(algorithm === -257, 'its kind of key was not asked for');
  return { kty: 'RSA', n: text(-1), e: text(-2) };
}

const toUuid = (bytes: Uint8Array) =>
  Buffer.from(bytes)
    .toString('hex')
    .replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

/** The key of a passkey that a device has just made. Its maker's word for it was not asked for and counts nothing. */
export function readRegistration(
  { clientDataJSON, attestationObject }: { clientDataJSON: string; attestationObject: string },
  expected: Expected,
): RegisteredKey {
  checkClientData(clientDataJSON, 'webauthn.create', expected);
  const attestation = readCbor(bytesOf(attestationObject)).value as Map<CborValue, CborValue>;
  const data = attestation.get('authData') as Uint8Array;
  const { flags, signCount } = readAuthenticatorData(data, expected.rpId);
  check((flags & HAS_KEY) !== 0, 'it came without a key');
  const idLength = Buffer.from(data).readUInt16BE(53);
  const key = readCbor(data, 55 + idLength).value as Map<CborValue, CborValue>;
  return {
    credentialId: Buffer.from(data.subarray(55, 55 + idLength)).toString('base64url'),
    publicKey: toJsonWebKey(key),
    aaguid: toUuid(data.subarray(37, 53)),
    signCount,
  };
}

interface Assertion {
  clientDataJSON: string;
  authenticatorData: string;
  signature: string;
}

/** Checks that the holder of the key signed the challenge, and gives the device's new count of signatures. */
export function checkAssertion(assertion: Assertion, key: RegisteredKey, expected: Expected): number {
  checkClientData(assertion.clientDataJSON, 'webauthn.get', expected);
  const data = bytesOf(assertion.authenticatorData);
  const { signCount } = readAuthenticatorData(data, expected.rpId);
  // A count that stands still belongs to a copy of the key; devices that never count say 0.
  check(signCount > key.signCount || (signCount === 0 && key.signCount === 0), 'its key was copied');
  const signed = Buffer.concat([data, sha256(bytesOf(assertion.clientDataJSON))]);
  const publicKey = createPublicKey({ key: key.publicKey, format: 'jwk' });
  check(verify('sha256', signed, publicKey, bytesOf(assertion.signature)), 'the signature is wrong');
  return signCount;
}
