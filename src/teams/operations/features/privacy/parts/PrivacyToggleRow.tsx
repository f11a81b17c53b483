import { Switch } from '@kit/controls/older/Switch';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';
import type { PrivacyFeature } from '../use-privacy-features';

export function PrivacyToggleRow({ feature, onToggle }: { feature: PrivacyFeature; onToggle: () => void }) {
  const { title, description, isOn } = feature;
  return (
    <InteractiveRow
      style={{ paddingVertical: 4 }}
      middle={
        <View>
          <Label.Md>{title}</Label.Md>
          {description && <Body.Xs color="element/foreground/content/on-surface-alternate">{description}</Body.Xs>}
        </View>
      }
      trailing={<Switch value={isOn} onValueChange={onToggle} accessibilityLabel={title} />}
    />
  );
}
