import { useSyncExternalStore } from 'react';
import { createMMKV } from 'react-native-mmkv';

const disk = createMMKV({ id: 'zelk' });

/** Every start leaves something here, and it goes when the app is deleted. */
export const isFirstStart = disk.getAllKeys().length === 0;

/**
 * Screens that follow a key. The storage's own listeners are not used: on some platforms
 * they stay silent when everything is cleared at once.
 */
const followers = new Map<string, Set<() => void>>();

function announce(key: string) {
  for (const redraw of [...(followers.get(key) ?? [])]) redraw();
}

function follow(key: string, redraw: () => void) {
  const ofKey = followers.get(key) ?? new Set();
  followers.set(key, ofKey.add(redraw));
  return () => {
    ofKey.delete(redraw);
    if (ofKey.size === 0 && followers.get(key) === ofKey) followers.delete(key);
  };
}

function write(key: string, value: string | number | boolean) {
  disk.set(key, value);
  announce(key);
}

function parse<T>(text: string | undefined): T | undefined {
  if (text === undefined) return undefined;
  try {
    return (JSON.parse(text) as T | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Small values that outlive the app: settings, first-frame copies, dismissed hints. Never secrets. */
export const zelkStorage = {
  getString: (key: string) => disk.getString(key),
  setString: write as (key: string, text: string) => void,

  getBoolean: (key: string) => disk.getBoolean(key),
  setBoolean: write as (key: string, flag: boolean) => void,

  getNumber: (key: string) => disk.getNumber(key),
  setNumber: write as (key: string, number: number) => void,

  /** Text that is not JSON reads as absent. */
  getObject: <T = unknown>(key: string) => parse<T>(disk.getString(key)),
  setObject: (key: string, value: object) => write(key, JSON.stringify(value)),

  remove(key: string) {
    disk.remove(key);
    announce(key);
  },

  clearAll() {
    disk.clearAll();
    for (const key of [...followers.keys()]) announce(key);
  },
};

type Stored<T> = [value: T | undefined, setValue: (value?: T) => void];

function useStored<T>(key: string, read: (key: string) => T | undefined) {
  return useSyncExternalStore(
    (redraw) => follow(key, redraw),
    () => read(key),
  );
}

function setter<T>(key: string, set: (key: string, value: T) => void) {
  return (value?: T) => (value === undefined ? zelkStorage.remove(key) : set(key, value));
}

export function useZelkString(key: string): Stored<string> {
  return [useStored(key, zelkStorage.getString), setter(key, zelkStorage.setString)];
}

export function useZelkBoolean(key: string): Stored<boolean> {
  return [useStored(key, zelkStorage.getBoolean), setter(key, zelkStorage.setBoolean)];
}

export function useZelkNumber(key: string): Stored<number> {
  return [useStored(key, zelkStorage.getNumber), setter(key, zelkStorage.setNumber)];
}

export function useZelkObject<T extends object>(key: string): Stored<T> {
  // The text is followed, not the record: a new record at each read would redraw without end.
  const text = useStored(key, zelkStorage.getString);
  return [parse<T>(text), setter<T>(key, zelkStorage.setObject)];
}
