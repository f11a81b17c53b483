import { CryptoDigestAlgorithm, digest, getRandomBytes } from 'expo-crypto';

/** From the phone's secure source. */
export const randomBytes = (count: number): Uint8Array => getRandomBytes(count);

export const sha256 = async (text: string): Promise<Uint8Array> =>
  new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, new TextEncoder().encode(text)));
