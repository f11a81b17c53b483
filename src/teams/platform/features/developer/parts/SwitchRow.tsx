import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Props {
  title: string;
  note?: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

export function SwitchRow({ title, note, isOn, onChange }: Props) {
  return (
    <InteractiveRow
      style={{ paddingVertical: 10 }}
      middle={
        <View>
          <Label.Md>{title}</Label.Md>
          {note && <Body.Xs color="element/foreground/content/on-surface-alternate">{note}</Body.Xs>}
        </View>
      }
      trailing={<Toggle isSelected={isOn} onPress={() => onChange(!isOn)} accessibilityLabel={title} />}
    />
  );
}
