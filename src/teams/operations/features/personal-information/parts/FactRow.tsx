import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Props {
  name: string;
  value: string;
  /** Copies the value. */
  onCopy?: () => void;
  /** Leads to where the value can be changed. */
  onChange?: () => void;
}

/** One thing that the app knows of the member. */
export function FactRow({ name, value, onCopy, onChange }: Props) {
  return (
    <InteractiveRow
      style={{ paddingVertical: 6 }}
      middle={
        <View>
          <Body.Xs color="element/foreground/content/on-surface-alternate">{name}</Body.Xs>
          <Label.Md mask>{value || 'Not known yet'}</Label.Md>
        </View>
      }
      trailing={
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
          {onCopy && value !== '' && (
            <ButtonIcon
              icon="copy-regular"
              treatment="ghost"
              color="harmony"
              size="small"
              accessibilityLabel={`Copy ${name.toLowerCase()}`}
              onPress={onCopy}
            />
          )}
          {onChange && (
            <ButtonLink
              content="Change"
              accessibilityLabel={`Change ${name.toLowerCase()}`}
              onPress={onChange}
              style={{ alignSelf: 'center' }}
            />
          )}
        </View>
      }
    />
  );
}
