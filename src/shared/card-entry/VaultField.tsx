import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { fieldSurface } from '@kit/controls/text-entries/field-surface';
import { InputLabel } from '@kit/controls/text-entries/InputLabel';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { VaultInput } from '@platform/card-vault';
import type { ExpirationFormat, VaultCollector, VaultFieldState } from '@platform/card-vault/types';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { VaultFieldDescription } from './vault-fields';

interface Props {
  collector: VaultCollector;
  field: VaultFieldDescription;
  expirationFormat?: ExpirationFormat;
  onStateChange: (state: VaultFieldState) => void;
  /** What the form's button does, for Enter. */
  onSubmit?: () => void;
  isDisabled?: boolean;
  error?: string;
  style?: StyleProp<ViewStyle>;
}

/** Looks like the kit's other fields; what is typed belongs to the vault. */
export function VaultField({
  collector,
  field,
  expirationFormat,
  onStateChange,
  onSubmit,
  isDisabled,
  error,
  style,
}: Props) {
  const theme = useZelkTheme();
  const { color } = theme.newTheme;
  const [isFocused, setIsFocused] = useState(false);
  const surface = fieldSurface({
    theme,
    isCompact: false,
    outlined: true,
    accent: 'primary',
    isFocused,
    hasError: error !== undefined,
    isDisabled: isDisabled === true,
  });

  return (
    <View style={[styles.field, style]}>
      <View aria-hidden>
        <InputLabel label={field.label} />
      </View>
      <View style={[styles.surface, surface]}>
        <VaultInput
          collector={collector}
          name={field.name}
          type={field.type}
          label={field.label}
          placeholder={field.placeholder}
          expirationFormat={expirationFormat}
          isDisabled={isDisabled}
          hasError={error !== undefined}
          onStateChange={(state) => {
            setIsFocused(state.isFocused);
            onStateChange(state);
          }}
          onEnter={onSubmit}
          color={color['element/foreground/content/on-surface']}
          placeholderColor={color['element/foreground/content/on-surface-alternate']}
          fontFamily={FONT.regular}
          testID={`vault-${field.name}`}
        />
      </View>
      <FieldMessage text={error} hasError />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  surface: { flexDirection: 'row', alignItems: 'center' },
});
