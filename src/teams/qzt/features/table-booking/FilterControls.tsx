import { parseAsWritten } from '@core/services/time/date-time';
import { useToday } from '@core/services/time/use-time';
import { DropdownInput } from '@kit/controls/older/DropdownInput';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { getDateOptions, PARTY_OPTIONS, type TablePicks, TIME_OPTIONS } from './picks';

const LEAST_FIELD_WIDTH = 100;

interface Props {
  /** In the restaurant's zone: "2026-12-17". */
  today: string;
  /** Stays on offer, however far ahead it is. */
  initialDay: string;
  picks: TablePicks;
  onChange: (picks: TablePicks) => void;
}

export function FilterControls({ today, initialDay, picks, onChange }: Props) {
  const minWidth = Math.max(LEAST_FIELD_WIDTH, useWordsWidth());
  const field = (key: keyof TablePicks, label: string, options: { id: string; label: string }[]) => (
    <DropdownInput
      label={label}
      options={options}
      value={picks[key]}
      onValueChange={(id) => onChange({ ...picks, [key]: id })}
      style={[styles.field, { minWidth }]}
    />
  );
  return (
    <View style={styles.row}>
      {field('partySize', 'Guests', PARTY_OPTIONS)}
      {field('date', 'Date', getDateOptions(parseAsWritten(today), initialDay, useToday()))}
      {field('time', 'Time', TIME_OPTIONS)}
    </View>
  );
}

const styles = StyleSheet.create({
  /** On a small phone the time gets a line of its own. */
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  field: { flex: 1 },
});
