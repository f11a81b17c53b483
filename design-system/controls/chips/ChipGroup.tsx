import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { HorizontalScroller } from '../../layout/HorizontalScroller';
import { useZelkTheme } from '../../theme/ThemeProvider';

export interface ChipGroupProps {
  layout?: 'wrap' | 'row';
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A scrolling row cuts off what reaches out of it: the chips' touch areas and the ring of the focused one. */
const ROOM = 4;

/** Chips that wrap, or one line of them that scrolls. */
export function ChipGroup({ layout = 'wrap', children, style, contentContainerStyle, testID }: ChipGroupProps) {
  const unit = useZelkTheme().newTheme.space.between['between-xs'];
  const chips = Children.toArray(children);
  const spaced = chips.map((chip, position) => (
    <View
      key={isValidElement(chip) ? chip.key : position}
      style={{
        marginRight: position === chips.length - 1 ? 0 : unit,
        marginBottom: layout === 'wrap' ? unit : undefined,
        maxWidth: '100%',
      }}
    >
      {chip}
    </View>
  ));

  if (layout === 'wrap') {
    return (
      <View style={[styles.wrap, style]} testID={testID}>
        {spaced}
      </View>
    );
  }
  return (
    <HorizontalScroller
      style={[styles.scroller, style]}
      contentContainerStyle={[styles.row, contentContainerStyle]}
      testID={testID}
    >
      {spaced}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap' },
  scroller: { flexGrow: 0, margin: -ROOM },
  row: { flexDirection: 'row', padding: ROOM },
});
