import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LAYOUT } from '@kit/tokens/sizes';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

export interface RoomSize {
  id?: string;
  name: string;
}

interface RoomSizeSelectorProps {
  options?: readonly RoomSize[];
  /** Only for the start. */
  defaultValue?: string;
  onChange?: (id?: string) => void;
}

export function RoomSizeSelector({ options = [], defaultValue, onChange }: RoomSizeSelectorProps) {
  const [selected, setSelected] = useState(defaultValue ?? options[0]?.id);
  if (options.length === 0) return null;
  return (
    <HorizontalScroller style={styles.sizes} contentContainerStyle={styles.sizeChips}>
      {options.map(({ id, name }) => (
        <ChipSelection
          key={id ?? '__ALL__'}
          size="small"
          content={name}
          isSelected={id === selected}
          onPress={() => {
            setSelected(id);
            onChange?.(id);
          }}
        />
      ))}
    </HorizontalScroller>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  sizes: { marginHorizontal: -MARGIN },
  sizeChips: { alignItems: 'flex-start', gap: 8, paddingHorizontal: MARGIN },
});
