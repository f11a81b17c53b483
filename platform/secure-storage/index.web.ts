import type { SecureStorage } from './types';
import { announceChange } from './windows.web';

const DATABASE = 'zelk-secure';
const ITEMS = 'items';
const KEYS = 'keys';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  content: ArrayBuffer;
}

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let opened: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  opened ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(DATABASE, 1);
    request.onupgradeneeded = () => {
      request.result.createObjectStore(ITEMS);
      request.result.createObjectStore(KEYS);
    };
    request.onsuccess = () => {
      // The browser may close it at any time; the next call opens it again.
      request.result.onclose = () => {
        opened = undefined;
      };
      // An open connection would block another tab that deletes the database.
      request.result.onversionchange = () => {
        request.result.close();
        opened = undefined;
      };
      resolve(request.result);
    };
    request.onerror = () => reject(request.error);
  }).catch((error) => {
    opened = undefined;
    throw error;
  });
  return opened;
}

const store = async (name: string, mode: IDBTransactionMode) =>
  (await open()).transaction(name, mode).objectStore(name);

/** Scripts can use this key but not read it, so what lies in the database is of no use elsewhere. */
async function sealingKey(): Promise<CryptoKey> {
  const kept = await settled<CryptoKey | undefined>((await store(KEYS, 'readonly')).get('seal'));
  if (kept) return kept;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  try {
    // `add` fails when another tab was faster: its key is the one that counts.
    await settled((await store(KEYS, 'readwrite')).add(made, 'seal'));
    return made;
  } catch {
    return settled<CryptoKey>((await store(KEYS, 'readonly')).get('seal'));
  }
}

export async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const bytes = new TextEncoder().encode(text);
  return { iv, content: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await sealingKey(), bytes) };
}

export async function unseal({ iv, content }: Sealed): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await sealingKey(), content));
}

const sealed: SecureStorage = {
  async getItem(name) {
    const item = await settled<Sealed | undefined>((await store(ITEMS, 'readonly')).get(name));
    return item && unseal(item);
  },
  async setItem(name, text) {
    const item = await seal(text);
    await settled((await store(ITEMS, 'readwrite')).put(item, name));
    announceChange();
  },
  async removeItem(name) {
    await settled((await store(ITEMS, 'readwrite')).delete(name));
    announceChange();
  },
};

/** A browser without a database or, on an insecure address, without cryptography keeps secrets only while it is open. */
function inMemory(): SecureStorage {
  const items = new Map<string, string>();
  return {
    getItem: async (name) => items.get(name),
    setItem: async (name, text) => void items.set(name, text),
    removeItem: async (name) => void items.delete(name),
  };
}

const canSeal = typeof indexedDB !== 'undefined' && typeof crypto !== 'undefined' && Boolean(crypto.subtle);

export const secureStorage: SecureStorage = canSeal ? sealed : inMemory();
