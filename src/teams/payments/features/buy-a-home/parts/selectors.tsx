/*
 * Supplies the pressable bars that open a choice, plus the label, divider and buttons used around
 * them. The two bar components share one base style, so they keep the same height, padding and
 * corners.
 */
import { Button, type ButtonProps } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreView } from './CoreView';

/**
 * The bar's own horizontal padding accounts for 24 of this, 12 on each side.
 */
const PADDING_AND_ICON = 56;

interface BarProps {
  onPress: () => void;
  children: ReactNode;
}

export const SelectorWrapper = (bar: BarProps) => (
  <CoreView {...bar} bg="tertiary" direction="row" style={[styles.bar, useTextColumn(PADDING_AND_ICON)]} />
);

/**
 * Limited to one line and allowed to shrink, so a long label is cut off instead of pushing the
 * icon out of the bar.
 */
export const SelectorLabel = ({ children }: { children: string }) => (
  <Body.Md numberOfLines={1} style={styles.label}>
    {children}
  </Body.Md>
);

/**
 * Only the primary look gets a border. With `tertiary` the style entry is `false`, which React
 * Native ignores.
 */
export function DropdownSelector({ tertiary = false, onPress, children }: BarProps & { tertiary?: boolean }) {
  const { borderOpaque } = useZelkTheme();
  return (
    <CoreView
      bg={tertiary ? 'tertiary' : 'primary'}
      direction="row"
      style={[styles.bar, !tertiary && { borderWidth: 1, borderColor: borderOpaque }]}
      onPress={onPress}
    >
      {children}
      <Icon token="caret-down-bold" size="content-xs" />
    </CoreView>
  );
}

/**
 * Grows into the width left in its row, for example beside the Clear button of the filters.
 */
export const SelectorDoneBtn = ({ onPress }: Pick<ButtonProps, 'onPress'>) => (
  <Button content="Done" size="large" style={styles.grows} onPress={onPress} />
);

export function Divider() {
  const { borderTransparent } = useZelkTheme();
  return <View style={[styles.divider, { backgroundColor: borderTransparent }]} />;
}

export const ButtonContainer = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="center" gap="between-2xl">
    {children}
  </Box>
);

const styles = StyleSheet.create({
  bar: { alignItems: 'center', justifyContent: 'space-between', minHeight: 44, paddingHorizontal: 12, borderRadius: 8 },
  grows: { flexGrow: 1 },
  label: { flexShrink: 1, marginRight: 16 },
  divider: { height: 1, marginHorizontal: 16 },
});
