import { Switch } from '@kit/controls/older/Switch';
import { ItemRow } from '@kit/screen/rows';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { FeatureRowProps } from './PrivacyFeatures';

export function PrivacyToggleRow({ feature, onPress }: FeatureRowProps) {
  const { title, description, isOn } = feature;
  const { color } = useZelkTheme().newTheme;
  return (
    <ItemRow
      title={title}
      note={description}
      onPress={onPress}
      isPressOfTrailing
      trailing={
        <Switch
          value={isOn}
          color={color['action/foreground/content/primary']}
          onValueChange={onPress}
          accessibilityLabel={title}
        />
      }
    />
  );
}
