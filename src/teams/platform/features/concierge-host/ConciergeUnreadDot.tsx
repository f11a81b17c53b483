import { useStoreConciergeConfig } from '@concierge/provider/config';
import { useHasUnread } from '@concierge/unread';
import { AlertDot } from '@kit/controls/thumbnails/AlertDot';
import { StyleSheet, View } from 'react-native';
import { useHostConfig } from './use-host-config';

/** Sits on the header's concierge button of a signed-in member. */
export default function ConciergeUnreadDot() {
  useStoreConciergeConfig(useHostConfig());
  if (!useHasUnread()) return null;
  return (
    <View accessible role="img" aria-label="Unread concierge messages" style={styles.dot}>
      <AlertDot variant="inline" color="visual/accent/accent-primary" />
    </View>
  );
}

const styles = StyleSheet.create({ dot: { position: 'absolute', top: 0, right: 0, pointerEvents: 'none' } });
