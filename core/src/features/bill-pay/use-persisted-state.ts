import { memberKey } from '@core/features/auth/member-keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useState } from 'react';

export interface PersistedStateEntry<Value> {
  id?: string;
  state?: Value;
}

export const persistedStateKey = (key: string) => `PERSISTED-STATE-${key}`;

function readEntry<Value>(storageKey: string, id?: string) {
  const entry = zelkStorage.getObject<PersistedStateEntry<Value>>(storageKey);
  return entry && entry.id === id ? entry : undefined;
}

/**
 * A screen's state that survives restarts, until logout. It is read once, when the screen opens; a value that was
 * stored for another `id` doesn't count.
 */
export function usePersistedState<Value>(initialValue: Value | undefined, key: string, id?: string) {
  const storageKey = persistedStateKey(key);
  const [value, setState] = useState(() => {
    const entry = readEntry<Value>(storageKey, id);
    return entry ? entry.state : initialValue;
  });

  function setValue(state: Value | undefined) {
    setState(state);
    zelkStorage.setObject(memberKey(storageKey), { id, state });
  }

  useEffect(() => {
    if (initialValue !== undefined && !readEntry(storageKey, id)) setValue(initialValue);
  });

  return [value, setValue] as const;
}
