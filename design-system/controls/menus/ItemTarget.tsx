import type { ReactNode } from 'react';
import { type Role, StyleSheet } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { PressableWrapper } from '../buttons/PressableWrapper';

interface ItemTargetProps {
  role: Role;
  label?: string;
  isChosen?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  testID?: string;
  children: ReactNode;
}

const says = new Set<Role>(['checkbox', 'radio', 'switch', 'menuitemcheckbox' as Role, 'menuitemradio' as Role]);

/** The full-width pressable under every item. The menu's own color shows through it. */
export function ItemTarget({ role, label, isChosen, isDisabled = false, onPress, testID, children }: ItemTargetProps) {
  const { radius } = useZelkTheme().newTheme;
  return (
    <PressableWrapper
      buttonType={ButtonType.Link}
      size="medium"
      treatment="solid"
      role={role}
      aria-label={label}
      aria-checked={says.has(role) ? isChosen : undefined}
      aria-selected={role === 'option' ? isChosen : undefined}
      isDisabled={isDisabled}
      onPress={onPress}
      testID={testID}
      style={[styles.item, { borderRadius: radius['radius-2xs'] }]}
    >
      {children}
    </PressableWrapper>
  );
}

const styles = StyleSheet.create({
  item: { width: '100%', minHeight: 44, justifyContent: 'center', backgroundColor: 'transparent' },
});
