import { createContext, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { HorizontalScroller } from '../../layout/HorizontalScroller';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { moveFocusByArrows } from '../press/arrow-keys';

export interface SelectTileChoice {
  value: string | number;
  onValueChange: (value: string | number) => void;
}

export const SelectTileGroupContext = createContext<SelectTileChoice | undefined>(undefined);

export interface SelectTileGroupProps {
  children?: ReactNode;
  value?: string | number;
  onValueChange?: (value: string | number) => void;
  accessibilityLabel?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** A scrolling row of large tiles, one of which is chosen. */
export function SelectTileGroup({
  children,
  value,
  onValueChange,
  accessibilityLabel,
  testID,
  style,
}: SelectTileGroupProps) {
  const { space } = useZelkTheme().newTheme;
  const choice = value !== undefined && onValueChange ? { value, onValueChange } : undefined;
  return (
    <SelectTileGroupContext value={choice}>
      <HorizontalScroller
        {...moveFocusByArrows()}
        accessibilityRole="radiogroup"
        aria-label={accessibilityLabel}
        testID={testID}
        style={[styles.scroller, style]}
        contentContainerStyle={[
          styles.row,
          { gap: space.between['between-md'], padding: space.padding['padding-xs-h'] },
        ]}
      >
        {children}
      </HorizontalScroller>
    </SelectTileGroupContext>
  );
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0 },
  row: { flexDirection: 'row', alignItems: 'flex-start', flexGrow: 0 },
});
