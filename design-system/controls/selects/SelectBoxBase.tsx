import { type Ref, useId, useImperativeHandle, useRef, useState } from 'react';
import { type HostInstance, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body } from '../../typography/families';
import { ContextMenu } from '../menus/ContextMenu';
import type { ContextMenuVariant } from '../menus/context-menu-colors';
import type { MenuOption } from '../menus/MenuOptionItem';
import { PressTarget } from '../press/PressTarget';
import { FieldMessage } from '../text-entries/FieldMessage';
import { fieldSurface } from '../text-entries/field-surface';
import { InputLabel } from '../text-entries/InputLabel';

export interface SelectBoxProps<Id extends string | number = string> {
  /** For a form, which leads to the first field that isn't right. Only a browser's keyboard can be on a select box. */
  ref?: Ref<HostInstance | null>;
  /** "stacked" has its label above, "simple" is the field alone. */
  variant?: 'stacked' | 'simple';
  label?: string;
  placeholder?: string;
  value?: Id;
  onValueChange?: (id: Id) => void;
  data: readonly (MenuOption & { id: Id })[];
  size?: 'standard' | 'compact';
  hasError?: boolean;
  helperText?: string;
  isDisabled?: boolean;
  menuColor?: ContextMenuVariant;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SelectBoxBase<Id extends string | number = string>({
  ref,
  variant = 'stacked',
  label,
  placeholder,
  value,
  onValueChange,
  data,
  size = 'standard',
  hasError = false,
  helperText,
  isDisabled = false,
  menuColor = 'material',
  style,
  testID,
}: SelectBoxProps<Id>) {
  const theme = useZelkTheme();
  const id = useId();
  const field = useRef<HostInstance>(null);
  useImperativeHandle<HostInstance | null, HostInstance | null>(
    ref,
    () => (Platform.OS === 'web' ? field.current : null),
    [],
  );
  const [isOpen, setIsOpen] = useState(false);
  const chosen = data.find((option) => option.id === value);
  // Compact fields stand side by side, so their text has little room.
  const isCompact = size === 'compact';
  const Text = isCompact ? Body.Xs : Body.Md;
  const hasLabel = variant === 'stacked' && Boolean(label);
  const shown = chosen?.label ?? placeholder ?? label;
  const quiet = 'element/foreground/content/on-surface-alternate';

  return (
    <View style={[{ gap: theme.newTheme.space.between['between-sm'] }, style]}>
      <InputLabel
        label={label}
        labelId={`${id}-label`}
        hasLabelText={hasLabel}
        isDisabled={isDisabled}
        hasContent={chosen !== undefined}
      />
      <PressTarget
        ref={field}
        role="combobox"
        aria-label={[label, chosen?.label].filter(Boolean).join(', ') || placeholder}
        aria-expanded={isOpen}
        aria-describedby={helperText ? `${id}-message` : undefined}
        aria-invalid={hasError || undefined}
        isDisabled={isDisabled}
        onPress={() => setIsOpen(true)}
        testID={testID}
        style={[
          styles.field,
          fieldSurface({
            theme,
            isCompact,
            outlined: true,
            accent: 'primary',
            isFocused: isOpen,
            hasError,
            isDisabled,
          }),
          isCompact ? styles.compactEnds : styles.ends,
        ]}
      >
        <Text
          numberOfLines={1}
          ellipsize
          color={chosen && !isDisabled ? 'element/foreground/content/on-surface' : quiet}
          style={styles.value}
        >
          {shown}
        </Text>
        <Icon token="caret-down-bold" size="content-xs" color={quiet} />
      </PressTarget>
      <FieldMessage id={`${id}-message`} text={helperText} hasError={hasError} />
      <ContextMenu
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={field}
        options={data.map((option) => ({ variant: 'select-check', pattern: 'right', ...option }))}
        selectedIds={chosen ? [chosen.id] : []}
        onSelect={(chosenId) => onValueChange?.(chosenId as Id)}
        variant={menuColor}
        kind="listbox"
        accessibilityLabel={label ?? placeholder}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  compactEnds: { paddingLeft: 12, paddingRight: 10, paddingVertical: 6, gap: 4 },
  ends: { paddingRight: 14, paddingVertical: 6 },
  value: { flex: 1 },
});
