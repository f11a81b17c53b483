import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import { SwitchRow } from './SwitchRow';

/** A switch that other code reads under its key. */
export function StoredSwitch({ storageKey, title, note }: { storageKey: string; title: string; note?: string }) {
  const [isOn = false, setIsOn] = useZelkBoolean(storageKey);
  return <SwitchRow title={title} note={note} isOn={isOn} onChange={(next) => setIsOn(next || undefined)} />;
}
