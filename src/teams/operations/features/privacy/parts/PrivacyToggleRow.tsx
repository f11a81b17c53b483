import { Switch } from '@kit/controls/older/Switch';
import { ItemRow } from '@kit/screen/rows';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { PrivacyFeature } from '../use-privacy-features';

export function PrivacyToggleRow({ feature, onToggle }: { feature: PrivacyFeature; onToggle: () => void }) {
  const { title, description, isOn } = feature;
  const { color } = useZelkTheme().newTheme;
  return (
    <ItemRow
      title={title}
      note={description}
      onPress={onToggle}
      isPressOfTrailing
      trailing={
        <Switch
          value={isOn}
          color={color['action/foreground/content/primary']}
          onValueChange={onToggle}
          accessibilityLabel={title}
        />
      }
    />
  );
}
