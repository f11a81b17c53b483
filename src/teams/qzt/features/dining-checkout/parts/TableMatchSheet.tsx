import type { DiningVisit } from '@core/features/dining/types';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import type { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTableMatch } from '../use-table-match';

interface MatchScreenProps {
  theme: ReturnType<typeof useZelkTheme>;
  setTableId: (tableId: string) => void;
  handleMatchTable: () => void;
  tableId?: string;
  isLoading?: boolean;
}

export const MatchScreen = ({ theme, setTableId, handleMatchTable, tableId, isLoading }: MatchScreenProps) => (
  <View style={styles.row}>
    <TextEntry
      {...replayClass()}
      accessibilityLabel="Table number"
      placeholder="0"
      keyboardType="numbers-and-punctuation"
      value={tableId}
      onChangeText={setTableId}
      hasActionRight={false}
      style={[styles.entry, { borderColor: theme.newTheme.color['action/background/primary'] }]}
    />
    <Button content="Connect" testID="set-table-id" isLoading={isLoading} onPress={handleMatchTable} />
  </View>
);

interface Props {
  sheet: RefObject<SheetHandle | null>;
  visit: DiningVisit;
  onClose: () => void;
}

/** Asks for the number of the table when the restaurant's order couldn't be found without it. */
export function TableMatchSheet({ sheet, visit, onClose }: Props) {
  const match = useTableMatch(onClose, sheet, visit);
  const { closeTableNumberMatchSheet, tableId } = match;
  return (
    <SheetPartial
      ref={sheet}
      toolbar={{ mainContent: <Heading.Xs>Connect your table</Heading.Xs> }}
      testID="table-match-sheet"
      onClosed={closeTableNumberMatchSheet}
    >
      {(match.readyToInput || match.isLoading) && (
        <Box gap="between-lg">
          <Secondary.Sm>{`Enter the number on your table at ${visit.merchantName}. Your server can tell you, too.`}</Secondary.Sm>
          <MatchScreen {...match} handleMatchTable={() => void match.handleMatchTable()} />
        </Box>
      )}
      {match.tableSuccessfullyMatched && (
        <EmptyState
          role="status"
          icon="check-bold"
          title={`You’re at table ${tableId.trim()}`}
          text="Your check is ready whenever you are."
          action={{ label: 'See your check', onPress: () => sheet.current?.close() }}
        />
      )}
      {match.unableToMatchTable && (
        <EmptyState
          role="alert"
          icon="warning-circle-regular"
          title="We couldn’t connect your table"
          text="Check the number and your connection, then try again."
          action={{ label: 'Try again', onPress: () => match.setSuccess(undefined) }}
        />
      )}
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  entry: { flex: 1 },
});
