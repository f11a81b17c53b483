import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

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
  const hasLargerText = useHasLargerText();
  const canCopy = onCopy && value !== '';
  const actions = (canCopy || onChange) && (
    <View style={[styles.actions, hasLargerText && canCopy && styles.below]}>
      {canCopy && (
        <ButtonIcon
          icon="copy-regular"
          treatment="ghost"
          color="harmony"
          size="small"
          accessibilityLabel={`Copy ${name.toLowerCase()}`}
          onPress={onCopy}
          style={!onChange && !hasLargerText && styles.last}
        />
      )}
      {onChange && (
        <ButtonLink
          content="Change"
          accessibilityLabel={`Change ${name.toLowerCase()}`}
          onPress={onChange}
          style={styles.change}
        />
      )}
    </View>
  );
  return (
    <InteractiveRow
      middle={
        <View>
          <Secondary.Xs>{name}</Secondary.Xs>
          <Label.Md mask>{value || 'Not provided'}</Label.Md>
        </View>
      }
      trailing={!hasLargerText && actions}
      // Beside larger text they would leave an address too little room for its words.
      chin={hasLargerText && actions}
    />
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  /** What is drawn stands in line with the texts; the target reaches beyond. */
  below: { marginLeft: -9 },
  last: { marginRight: -9 },
  change: { alignSelf: 'center' },
});
