import { Children, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useVisibility } from '../use-visibility';

/** How far ahead of the scrolling the next section mounts. */
const LEAD = 320;

function Sentinel({ onNear }: { onNear: () => void }) {
  const view = useVisibility((percent) => percent > 0 && onNear());
  return (
    <View style={styles.end}>
      <View ref={view} collapsable={false} style={styles.lead} />
    </View>
  );
}

/**
 * Mounts its children one by one as the member scrolls toward them, so that a long page opens as fast as a short one.
 * It adds no view of its own around them, and works in any scroll view.
 */
export function Progressive({ initialCount, children }: { initialCount: number; children: ReactNode }) {
  const [count, setCount] = useState(initialCount);
  const sections = Children.toArray(children);
  return (
    <>
      {sections.slice(0, count)}
      {/* A new sentinel for each section, since one that stays in view reports nothing. */}
      {count < sections.length && <Sentinel key={count} onNear={() => setCount(count + 1)} />}
    </>
  );
}

const styles = StyleSheet.create({
  end: { height: 1, pointerEvents: 'none' },
  lead: { position: 'absolute', left: 0, right: 0, bottom: 0, height: LEAD },
});
