import { View } from 'react-native';
import { Box } from '../styles/Box';
import { liveRegion } from '../toasts/live-region';
import { Announcement } from '../typography/Announcement';
import { Secondary, Strong } from './text';

interface Props {
  label: string;
  /** Formatted. */
  value: string;
  note?: string;
}

/** The total under the lines of a price. A screen reader says it when a credit, points or an extra changes it. */
export const TotalLine = ({ label, value, note }: Props) => (
  <Box
    {...liveRegion}
    accessible
    role="group"
    aria-label={[label, value, note].filter(Boolean).join(' ')}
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
