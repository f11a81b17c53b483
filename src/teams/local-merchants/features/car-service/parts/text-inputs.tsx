import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import type { TextEntryProps } from '@kit/controls/text-entries/TextEntryBase';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { FONT } from '@kit/tokens/typography';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { useKeyboardHeight } from '@platform/keyboard';
import { type ComponentRef, type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';

export const getBorderColor = ({ newTheme }: ZelkTheme, focused: boolean, hasError: boolean) => {
  const focusColor: ColorToken = focused
    ? 'action/foreground/contour/outline-context'
    : 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50';
  return newTheme.color[hasError ? 'visual/accent/accent-error' : focusColor];
};

type Focusable = Pick<TextInputProps, 'onFocus' | 'onBlur'>;

/**
 * Keeps the focused field of a sheet in sight. The sheet itself rises above the keyboard, which may leave it too low for
 * its content; then the field has to scroll back into view. Phones do that by themselves.
 */
export function withSheetKeyboardAssist<Props extends Focusable>(Field: ComponentType<Props>) {
  return function SheetField(props: Props) {
    const container = useRef<ComponentRef<typeof View>>(null);
    const [isFocused, setIsFocused] = useState(false);
    const keyboard = useKeyboardHeight();
    useEffect(() => {
      const element = container.current as unknown as { scrollIntoView?: (options: object) => void } | null;
      if (isFocused && keyboard > 0) element?.scrollIntoView?.({ block: 'nearest' });
    }, [isFocused, keyboard]);
    return (
      <View ref={container}>
        <Field
          {...props}
          onFocus={(event) => {
            setIsFocused(true);
            props.onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            props.onBlur?.(event);
          }}
        />
      </View>
    );
  };
}

export interface StyledTextInputProps extends TextInputProps {
  ref?: React.Ref<TextInputInstance>;
  hasError?: boolean;
  onClear?: () => void;
  renderClearButton?: (state: { focused: boolean }) => ReactNode;
}

/** The large text field of the ride forms. */
export function StyledTextInput({
  hasError = false,
  onClear,
  renderClearButton,
  onFocus,
  onBlur,
  style,
  ...input
}: StyledTextInputProps) {
  const theme = useZelkTheme();
  const [focused, setFocused] = useState(false);

  function renderClear() {
    if (!input.value) return null;
    if (renderClearButton) return renderClearButton({ focused });
    if (!onClear) return null;
    return (
      <ButtonIcon
        size="XS"
        treatment="ghost"
        icon="x-bold"
        color={focused ? 'context' : 'secondary'}
        accessibilityLabel="Clear text"
        tabIndex={-1}
        onPress={onClear}
      />
    );
  }

  return (
    <View style={[styles.field, { borderColor: getBorderColor(theme, focused, hasError) }]}>
      <TextInput
        placeholderTextColor={theme.newTheme.color['action/foreground/content/secondary']}
        {...input}
        style={[styles.input, { color: theme.newTheme.color['element/foreground/content/on-surface'] }, style]}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
      />
      {renderClear()}
    </View>
  );
}

export const KeyboardAvoidingStyledTextInput = withSheetKeyboardAssist(StyledTextInput);

/** A pickup or drop-off. A locked one belongs to the offer or the restaurant. */
export function LocationTextInput({
  locked = false,
  editable,
  accessibilityState,
  actionRight: _,
  ...entry
}: TextEntryProps & { locked?: boolean }) {
  const state = locked
    ? {
        editable: false,
        accessibilityState: { ...accessibilityState, disabled: true },
        hasActionRight: true,
        actionRight: { icon: 'lock-regular' as const, accessibilityButtonLabel: 'This place can’t be changed' },
      }
    : { editable, accessibilityState };
  return (
    <TextEntry outlined={false} variant="stacked" autoCorrect={false} hasActionRight={false} {...entry} {...state} />
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  input: {
    flex: 1,
    fontFamily: FONT.regular,
    fontSize: getAdjustedFontSize(18),
    paddingVertical: 10,
    alignSelf: 'stretch',
  },
});
