import { useTextScale } from '@kit/typography/text-scale';
import type { ExpirationFormat, VaultCollector, VaultFieldState } from '@platform/card-vault/types';
import { StyleSheet, View } from 'react-native';
import type { FieldState } from './use-vgs-field-validation';
import { VaultField } from './VaultField';
import type { VaultFieldDescription } from './vault-fields';

interface Props {
  collector: VaultCollector;
  fields: readonly VaultFieldDescription[];
  formState: Record<string, FieldState>;
  onFieldChange: (name: string, state: VaultFieldState) => void;
  /** What the form's button does, for Enter. A checkout leaves it out: Enter must not pay. */
  onSubmit?: () => void;
  /** The member has tried to go on: fields say what is wrong with them. */
  isChecked: boolean;
  isDisabled?: boolean;
  expirationFormat?: ExpirationFormat;
}

/** What the longest word of a label takes at the usual text size. With larger text, its field gets a line of its own. */
const WORD_WIDTH = 80;

function errorOf({ isValid, isEmpty, label }: FieldState): string | undefined {
  if (isValid) return undefined;
  // "ZIP code" stays as it is.
  const name = label.replace(/^[A-Z](?=[a-z])/, (letter) => letter.toLowerCase());
  return isEmpty ? `Enter the ${name}` : `Check the ${name}`;
}

/**
 * A card's details, each typed into an input of the vault. All of them are children of one place: an input that moved
 * to another row would be a new one, without what was typed.
 */
export function VaultForm({ collector, fields, formState, onFieldChange, isChecked, ...rest }: Props) {
  const minWidth = WORD_WIDTH * useTextScale();
  return (
    <View style={styles.form}>
      {fields.map((field) => {
        const state = formState[field.name];
        return (
          <VaultField
            {...rest}
            key={field.name}
            collector={collector}
            field={field}
            onStateChange={(next) => onFieldChange(field.name, next)}
            error={isChecked && state ? errorOf(state) : undefined}
            style={field.isHalf ? [styles.half, { minWidth }] : styles.whole}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 20 },
  whole: { flexBasis: '100%' },
  half: { flexBasis: '40%', flexGrow: 1 },
});
