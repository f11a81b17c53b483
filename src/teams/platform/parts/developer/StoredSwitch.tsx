import { SwitchRow } from '@kit/screen/SwitchRow';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';

/** A switch that other code reads under its key. */
export function StoredSwitch({ storageKey, title, note }: { storageKey: string; title: string; note?: string }) {
  const [isOn = false, setIsOn] = useZelkBoolean(storageKey);
  return <SwitchRow title={title} note={note} isOn={isOn} onChange={(next) => setIsOn(next || undefined)} />;
}
