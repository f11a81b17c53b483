import { PageFrame } from '@kit/screen/Page';
import { ZelkSheetFlatList } from '@kit/sheets/ZelkSheetFlatList';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useSharedValue } from 'react-native-reanimated';
import { FakePillBar } from '../parts/FakePillBar';

const rows = Array.from({ length: 40 }, (_, index) => ({ id: `row-${index + 1}`, text: `Row ${index + 1}` }));

/** A sheet that lies in its screen, and a tab bar that makes way when the sheet goes down. */
export function InlineSheetSpikeScreen() {
  const sheetPosition = useSharedValue(0);
  return (
    <PageFrame title="Inline sheet" testID="inline-sheet-spike">
      <ZelkSheetFlatList
        inline
        index={1}
        dismissible={false}
        snapPoints={[80, '50%', '95%']}
        animatedPosition={sheetPosition}
        data={rows}
        keyExtractor={({ id }) => id}
        ListHeaderComponent={
          // Within reach of the keyboard, which can then scroll the rows.
          <Box tabIndex={0}>
            <Heading.Sm>Drag me down</Heading.Sm>
          </Box>
        }
        contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 96 }}
        renderItem={({ item }) => (
          <Box py="padding-3xl">
            <Body.Md>{item.text}</Body.Md>
          </Box>
        )}
      />
      <FakePillBar sheetPosition={sheetPosition} />
    </PageFrame>
  );
}
