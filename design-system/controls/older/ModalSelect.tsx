import { useRef, useState } from 'react';
import { type HostInstance, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { Chevron } from '../../icons/fixed-drawings';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Paragraph } from '../../typography/CoreTypography';
import { useLineLimit } from '../../typography/larger-text';
import type { GrowingTextStyle } from '../../typography/text-scale';
import { ContextMenu } from '../menus/ContextMenu';
import { PressTarget } from '../press/PressTarget';

export interface ModalSelectOption {
  id: string | number;
  label: string;
}

export interface ModalSelectProps {
  options: readonly ModalSelectOption[];
  value?: string | number;
  onChange?: (id: string | number) => void;
  placeholder?: string;
  disabled?: boolean;
  accessibilityLabel?: string;
  /** Style of the field. */
  selectStyle?: StyleProp<ViewStyle>;
  /** Style of the text that it shows. */
  labelStyle?: StyleProp<GrowingTextStyle>;
  testID?: string;
}

/** The older kit's select field. */
export function ModalSelect({
  options,
  value,
  onChange,
  placeholder = 'Select',
  disabled = false,
  accessibilityLabel = placeholder,
  selectStyle,
  labelStyle,
  testID,
}: ModalSelectProps) {
  const theme = useZelkTheme();
  const limitLines = useLineLimit();
  const field = useRef<HostInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  const chosen = options.find(({ id }) => id === value);

  return (
    <>
      <PressTarget
        ref={field}
        role="combobox"
        aria-expanded={isOpen}
        aria-label={[accessibilityLabel, chosen?.label].filter(Boolean).join(', ')}
        isDisabled={disabled}
        onPress={() => setIsOpen(true)}
        testID={testID}
        style={[
          styles.field,
          { borderColor: theme.borderOpaque, backgroundColor: theme.backgroundTertiary },
          disabled && styles.disabled,
          selectStyle,
        ]}
        pressedStyle={styles.pressed}
      >
        <Paragraph.Medium
          numberOfLines={limitLines(1)}
          style={[styles.label, { color: chosen ? theme.contentPrimary : theme.contentTertiary }, labelStyle]}
        >
          {chosen?.label ?? placeholder}
        </Paragraph.Medium>
        <Chevron direction="down" size={16} color={theme.contentSecondary} />
      </PressTarget>
      <ContextMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={field}
        options={options.map((option) => ({ ...option, variant: 'select-check' }))}
        selectedIds={chosen ? [chosen.id] : []}
        onSelect={(id) => onChange?.(id)}
        kind="listbox"
        accessibilityLabel={accessibilityLabel}
      />
    </>
  );
}

export function SelectOptionLeftContainer({ style, ...view }: ViewProps) {
  return <View {...view} style={[styles.left, style]} />;
}

export const SelectedItemLabel = Paragraph.Medium;

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 12,
  },
  label: { flex: 1 },
  disabled: { opacity: 0.38 },
  pressed: { opacity: 0.7 },
  left: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
});
