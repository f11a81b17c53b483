import { type ReactNode, type Ref, useId, useState } from 'react';
import {
  TextInput as PlatformInput,
  type StyleProp,
  StyleSheet,
  type TextInputInstance,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { paragraphStyles } from '../../typography/CoreTypography';
import { FieldMessage } from '../text-entries/FieldMessage';
import { fieldSurface } from '../text-entries/field-surface';
import { InputLabel } from '../text-entries/InputLabel';

/** Brings a trailing icon in line with the text. */
export const TEXT_INPUT_ICON_TOP_MARGIN = 0;

export interface CoreTextInputProps extends Omit<TextInputProps, 'style' | 'ref'> {
  ref?: Ref<TextInputInstance>;
  mode?: 'outlined' | 'flat';
  outlined?: boolean;
  label?: string;
  /** "negative" shows an error. */
  type?: 'enabled' | 'negative';
  hint?: string;
  rightElement?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The older kit's text field. */
export function CoreTextInput({
  mode = 'outlined',
  outlined = mode === 'outlined',
  label,
  type = 'enabled',
  hint,
  rightElement,
  multiline,
  editable = true,
  onFocus,
  onBlur,
  style,
  ...input
}: CoreTextInputProps) {
  const theme = useZelkTheme();
  const id = useId();
  const [isFocused, setIsFocused] = useState(false);
  const hasError = type === 'negative';
  return (
    <View style={styles.group}>
      <InputLabel label={label} labelId={`${id}-label`} hasLabelText={Boolean(label)} />
      <View
        style={[
          styles.field,
          fieldSurface({
            theme,
            isCompact: false,
            outlined,
            accent: 'primary',
            isFocused,
            hasError,
            isDisabled: !editable,
          }),
          multiline && styles.tall,
          style,
        ]}
      >
        <PlatformInput
          {...input}
          multiline={multiline}
          editable={editable}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
          placeholderTextColor={theme.contentTertiary}
          aria-label={input.accessibilityLabel ?? label ?? input.placeholder}
          aria-labelledby={label ? `${id}-label` : undefined}
          accessibilityHint={input.accessibilityHint ?? hint}
          aria-describedby={hint ? `${id}-hint` : undefined}
          aria-invalid={hasError || undefined}
          style={[paragraphStyles.medium, styles.input, { color: theme.contentPrimary }]}
        />
        {rightElement}
      </View>
      <FieldMessage id={`${id}-hint`} text={hint} hasError={hasError} />
    </View>
  );
}

/** The name under which most older screens know the field. */
export const TextInput = CoreTextInput;

const styles = StyleSheet.create({
  group: { gap: 8 },
  field: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tall: { minHeight: 104, alignItems: 'flex-start', paddingVertical: 12 },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
});
