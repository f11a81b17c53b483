import { Children, type ReactNode, type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { observeFocusBeforeRoom, observeFocusNear } from './focus-near';
import { useVisibility } from './use-visibility';

/** How far ahead of the scrolling the next section mounts. */
const LEAD = 320;

/** Keyboards and screen readers move the focus without scrolling, and would find nothing behind the last section. */
function useFocusNear(view: RefObject<HostInstance | null>, onNear: () => void, observe = observeFocusNear) {
  const near = useEffectEvent(onNear);
  useEffect(() => (view.current ? observe(view.current, () => near()) : undefined), [view, observe]);
}

function Sentinel({ onNear }: { onNear: () => void }) {
  const view = useVisibility((percent) => percent > 0 && onNear());
  useFocusNear(view, onNear);
  return (
    <View style={styles.end}>
      <View ref={view} collapsable={false} style={styles.lead} />
    </View>
  );
}

/** Room for a section to come. Up to a quarter of it can show at rest, mostly behind the tab bar. */
function Room({ onSeen }: { onSeen: () => void }) {
  const view = useVisibility((percent) => percent >= 25 && onSeen());
  useFocusNear(view, onSeen, observeFocusBeforeRoom);
  return <View ref={view} collapsable={false} style={styles.room} />;
}

interface Props {
  /** With 0, the first section doesn't mount ahead either: a member who never scrolls loads none of them. */
  initialCount: number;
  children: ReactNode;
}

/**
 * Mounts its children one by one as the member scrolls or tabs toward them, so that a long page opens as fast as a short one.
 * It adds no view of its own around them, and works in any scroll view.
 */
export function Progressive({ initialCount, children }: Props) {
  const [count, setCount] = useState(initialCount);
  const sections = Children.toArray(children);
  if (count === 0 && sections.length > 0) return <Room onSeen={() => setCount(1)} />;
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
  room: { height: 560, pointerEvents: 'none' },
  lead: { position: 'absolute', left: 0, right: 0, bottom: 0, height: LEAD },
});
