import { View } from 'react-native';
import { Box } from '../styles/Box';
import { liveRegion } from '../toasts/live-region';
import { Announcement } from '../typography/Announcement';
import { spokenLabel } from '../typography/text-semantics';
import { Secondary, Strong } from './text';

interface Props {
  label: string;
  /** Formatted. */
  value: string;
  note?: string;
}

/** The total under the lines of a price. A screen reader says it when a credit, points or an extra changes it. */
export function TotalLine({ label, value, note }: Props) {
  const words = [label, value, note].filter(Boolean).join(' ');
  return (
    <Box
      {...liveRegion}
      accessible
      role="group"
      aria-label={spokenLabel(words) ?? words}
      flexDirection="row"
      flexWrap="wrap"
      justifyContent="space-between"
      columnGap="between-lg"
      pt="padding-md"
    >
      <Strong.Xs style={{ flexShrink: 1 }}>{label}</Strong.Xs>
      <View style={{ flexShrink: 1, alignItems: 'flex-end', marginStart: 'auto' }}>
        <Strong.Xs tabular>{value}</Strong.Xs>
        {note && <Secondary.Xs>{note}</Secondary.Xs>}
      </View>
      <Announcement>{`${label} ${value}`}</Announcement>
    </Box>
  );
}
