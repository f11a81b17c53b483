import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import type { HistoryEntry, LogEntry } from '../updates/update-journal';
import { shortId } from './debug-export';

/** Green and red are the same in both modes, so the text on them stays dark. */
const ON_CARD = 'visual/foreground/content/on-scrim-white';

function HistoryCard({ entry: { event, timestamp, updateId, success, metadata } }: { entry: HistoryEntry }) {
  return (
    <View style={[styles.card, success ? styles.successful : styles.failed]}>
      <Label.Md weight="emphasis" color={ON_CARD}>
        {event}
      </Label.Md>
      <Body.Xs color={ON_CARD}>{new Date(timestamp).toLocaleString()}</Body.Xs>
      <Body.Xs color={ON_CARD}>{`Update: ${shortId(updateId)}`}</Body.Xs>
      {metadata && (
        <Body.Xs mode="mono" color={ON_CARD}>
          {typeof metadata === 'string' ? metadata : JSON.stringify(metadata, null, 2)}
        </Body.Xs>
      )}
    </View>
  );
}

const Nothing = ({ text }: { text: string }) => <Secondary.Sm>{text}</Secondary.Sm>;

export function History({ entries }: { entries: HistoryEntry[] }) {
  if (entries.length === 0) return <Nothing text="No checks or downloads yet." />;
  return (
    <Box gap="between-sm">
      {entries.map((entry, place) => (
        <HistoryCard key={place} entry={entry} />
      ))}
    </Box>
  );
}

export function Log({ entries }: { entries: LogEntry[] }) {
  if (entries.length === 0) return <Nothing text="The update manager has noted nothing yet." />;
  return (
    <Box gap="between-sm">
      {entries.map(({ timestamp, level, message, data }, place) => (
        <Body.Xs
          key={place}
          mode="mono"
          color={level === 'error' ? 'validation/foreground/content/error' : 'element/foreground/content/on-surface'}
        >
          {`${new Date(timestamp).toLocaleTimeString()} ${message}${data === undefined ? '' : ` ${JSON.stringify(data)}`}`}
        </Body.Xs>
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { gap: 2, padding: 12, borderRadius: 10, borderLeftWidth: 4 },
  successful: { backgroundColor: '#e8f5e9', borderLeftColor: '#4caf50' },
  failed: { backgroundColor: '#ffebee', borderLeftColor: '#f44336' },
});
