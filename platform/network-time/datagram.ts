import { requireNativeModule } from 'expo';

/** Our own native module. */
interface DatagramModule {
  exchange(packet: string, host: string, port: number, timeoutMs: number): Promise<string>;
}

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0));

/** Sends one packet and gives the first one that comes back. */
export async function exchangeDatagrams(packet: Uint8Array, host: string, port: number, timeoutMs: number) {
  const { exchange } = requireNativeModule<DatagramModule>('Datagram');
  return fromBase64(await exchange(toBase64(packet), host, port, timeoutMs));
}
