import { useSyncExternalStore } from 'react';
import { createMMKV } from 'react-native-mmkv';

const disk = createMMKV({ id: 'zelk' });

/** Whether the app was just installed. Every start stores at least the version, which also outlives an update. */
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

type Value = string | number | boolean;

/** Values that couldn't be stored yet, as on a device without free space. They are lost if the app is closed before. */
const unsaved = new Map<string, Value>();

function save(key: string, value: Value): boolean {
  try {
    disk.set(key, value);
    return true;
  } catch (error) {
    console.warn('A value is kept in memory only', error);
    return false;
  }
}

function write(key: string, value: Value) {
  unsaved.set(key, value);
  // What was refused earlier comes along: there may be room for it again.
  for (const [name, kept] of [...unsaved]) if (save(name, kept)) unsaved.delete(name);
  announce(key);
}

const reader =
  <T extends Value>(fromDisk: (key: string) => T | undefined) =>
  (key: string) =>
    unsaved.has(key) ? (unsaved.get(key) as T) : fromDisk(key);

const getString = reader((key) => disk.getString(key));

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
  getString,
  setString: write as (key: string, text: string) => void,

  getBoolean: reader((key) => disk.getBoolean(key)),
  setBoolean: write as (key: string, flag: boolean) => void,

  getNumber: reader((key) => disk.getNumber(key)),
  setNumber: write as (key: string, number: number) => void,

  /** Text that is not JSON reads as absent. */
  getObject: <T = unknown>(key: string) => parse<T>(getString(key)),
  setObject: (key: string, value: object) => write(key, JSON.stringify(value)),

  remove(key: string) {
    disk.remove(key);
    unsaved.delete(key);
    announce(key);
  },

  clearAll() {
    disk.clearAll();
    unsaved.clear();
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
