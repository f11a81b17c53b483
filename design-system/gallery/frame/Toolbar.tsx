/*
 * Draws the gallery's controls: a back button with the title while a page is open, and below it
 * the switches for mode, text size and palette. It reads the current address and sends back only
 * the field that changes, relying on the owner to merge it with the rest.
 */
import { Pressable, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import { HorizontalScroller } from '../../layout/HorizontalScroller';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { colorContext } from '../../theme/options';
import { Heading } from '../../typography/families';
import type { GalleryAddress } from './address';
import { Choices } from './Choices';
import { canSetTextSize } from './text-size';

interface ToolbarProps {
  title: string;
  address: GalleryAddress;
  /**
   * The change is partial. To clear a field its key must be present with the value undefined, as
   * the back button does with family; an empty object would change nothing.
   */
  onChange: (change: GalleryAddress) => void;
}

export function Toolbar({ title, address, onChange }: ToolbarProps) {
  const styles = useThemedStyles(sheet);
  // Pressing the active mode sends undefined and so drops the override. Text size makes a round
  // trip: '130 %' is parsed to 130 and stored as '1.3', which times 100 gives '130 %' again. A new
  // size must come back as exactly the same string, or its button will not light up.
  return (
    <>
      {address.family && (
        <View style={styles.head}>
          <Pressable
            role="button"
            aria-label="All pages"
            onPress={() => onChange({ family: undefined })}
            style={styles.back}
          >
            <Icon token="arrow-left-regular" size="icon-lg" />
          </Pressable>
          <Heading.Lg style={styles.title}>{title}</Heading.Lg>
        </View>
      )}
      <HorizontalScroller style={styles.bar} contentContainerStyle={styles.row}>
        <Choices
          options={['light', 'dark']}
          chosen={address.mode ?? ''}
          onChoose={(mode) => onChange({ mode: mode === address.mode ? undefined : mode })}
        />
        {canSetTextSize && (
          <Choices
            options={['100 %', '130 %', '200 %']}
            chosen={`${Number(address.text ?? 1) * 100} %`}
            onChoose={(size) => onChange({ text: String(Number.parseInt(size, 10) / 100) })}
          />
        )}
        <Choices
          options={Object.keys(colorContext)}
          chosen={address.palette ?? 'neutral'}
          onChoose={(palette) => onChange({ palette })}
        />
      </HorizontalScroller>
    </>
  );
}

const sheet = createThemedStyleSheet({
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: 'md', paddingRight: '4xl' },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flexShrink: 1 },
  bar: { flexGrow: 0, flexShrink: 0 },
  row: { gap: 'between-xs', paddingHorizontal: '4xl', paddingVertical: 'md' },
});
