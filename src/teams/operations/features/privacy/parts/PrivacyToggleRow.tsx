import { Switch } from '@kit/controls/older/Switch';
import { ItemRow } from '@kit/screen/rows';
import type { PrivacyFeature } from '../use-privacy-features';

export function PrivacyToggleRow({ feature, onToggle }: { feature: PrivacyFeature; onToggle: () => void }) {
  const { title, description, isOn } = feature;
  return (
    <ItemRow
      title={title}
      note={description}
      onPress={onToggle}
      isPressOfTrailing
      trailing={<Switch value={isOn} onValueChange={onToggle} accessibilityLabel={title} />}
    />
  );
}
