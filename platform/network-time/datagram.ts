import { DeviceEventEmitter, NativeModules } from 'react-native';

type Done = (failure?: unknown) => void;

/** The native side of the `react-native-udp` kit. */
interface UdpSockets {
  createSocket(id: number, options: { type: 'udp4' }): void;
  bind(id: number, port: number, address: string, options: object, done: Done): void;
  send(id: number, base64: string, port: number, address: string, done: Done): void;
  close(id: number, done: Done): void;
}

let lastId = 0;

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0));

/** Sends one packet and gives the first one that comes back. `close` ends the wait. */
export function exchangeDatagrams(packet: Uint8Array, host: string, port: number) {
  const sockets = NativeModules.UdpSockets as UdpSockets | undefined;
  if (!sockets) return { answer: Promise.reject(new Error('This build has no datagram sockets')), close() {} };

  lastId += 1;
  const id = lastId;
  let subscription: { remove(): void } | undefined;
  const answer = new Promise<Uint8Array>((resolve, reject) => {
    const orReject = (next: () => void) => (failure?: unknown) => (failure ? reject(failure) : next());
    subscription = DeviceEventEmitter.addListener(`udp-${id}-data`, ({ data }: { data: string }) =>
      resolve(fromBase64(data)),
    );
    sockets.createSocket(id, { type: 'udp4' });
    const send = () =>
      sockets.send(
        id,
        toBase64(packet),
        port,
        host,
        orReject(() => undefined),
      );
    sockets.bind(id, 0, '0.0.0.0', {}, orReject(send));
  });
  return {
    answer,
    close() {
      subscription?.remove();
      sockets.close(id, () => undefined);
    },
  };
}
