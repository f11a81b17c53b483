import { StyleSheet, View } from 'react-native';
import { CoreButton } from '../../controls/older/CoreButton';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LAYOUT } from '../../tokens/sizes';
import { buttonsInOrder, type SheetButtons } from './button-slots';

interface ButtonBlockProps extends SheetButtons {
  layout?: 'horizontal' | 'vertical';
  showButtonSeparator?: boolean;
}

/** The buttons along a core sheet's foot. */
export function ButtonBlock({ layout, showButtonSeparator = false, ...slots }: ButtonBlockProps) {
  const { borderOpaque } = useZelkTheme();
  const isRow = layout === 'horizontal';
  return (
    <View
      style={[
        styles.block,
        isRow && styles.row,
        showButtonSeparator && [styles.separated, { borderTopColor: borderOpaque }],
      ]}
    >
      {buttonsInOrder(slots).map(({ key, button }) => (
        <CoreButton key={key} size="large" {...button} style={isRow ? [styles.share, button.style] : button.style} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 12, gap: 16 },
  row: { flexDirection: 'row' },
  separated: { borderTopWidth: 1, paddingTop: 16 },
  share: { flex: 1 },
});
