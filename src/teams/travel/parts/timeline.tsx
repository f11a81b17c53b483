import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { getActivityIconName } from '@travel/itinerary/activities';
import type { ItineraryItem } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';

export const NODE_SIZE = 32;
export const NODE_GAP = 20;
const LINE_TOP = NODE_SIZE + 12;

const ICONS: Partial<Record<string, string>> = {
  FLIGHT: 'plane-up-regular',
  HOTEL: 'hotel-bed-regular',
  BLADE: 'helicopter-regular',
  BLACKLANE: 'car-front-regular',
};

export const getNodeIcon = ({ type, activity }: ItineraryItem): string =>
  type === 'ACTIVITY' ? getActivityIconName(activity?.activityType) : (ICONS[type] ?? 'map-pin-regular');

/** An entry of the itinerary beside its icon, with a line that leads on to the next one. */
export function TimelineNodeWrapper({ item, children }: { item: ItineraryItem; children: ReactNode }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.node}>
      <View style={styles.column} aria-hidden>
        <View style={styles.line} />
        <Box
          bg="action/background/context-container"
          borderColor="element/foreground/contour/divider"
          style={styles.circle}
        >
          <Icon token={getNodeIcon(item)} size="content-sm" color="action/foreground/content/context" />
        </Box>
      </View>
      <View style={styles.content}>{children}</View>
    </View>
  );
}

interface TimelineNodeProps {
  time?: string;
  /** Shown only beside `time`. */
  arrivalTime?: string;
  title?: string;
  details?: ReactNode;
  content?: ReactNode;
  action?: ReactNode;
}

export function TimelineNode({ time, arrivalTime, title, details, content, action }: TimelineNodeProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.body}>
      <View style={styles.header}>
        <View style={styles.texts}>
          {time ? (
            <View style={styles.times}>
              <Strong.Xxs weight="standard" tabular color={SECONDARY_COLOR}>
                {time}
              </Strong.Xxs>
              {arrivalTime ? (
                <>
                  <Icon token="caret-right-bold" size="content-xs" color={SECONDARY_COLOR} />
                  <Strong.Xxs weight="standard" tabular color={SECONDARY_COLOR}>
                    {arrivalTime}
                  </Strong.Xxs>
                </>
              ) : null}
            </View>
          ) : null}
          {title ? <Strong.Sm>{title}</Strong.Sm> : null}
          {details}
        </View>
        {action}
      </View>
      {content}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  node: { flexDirection: 'row', gap: NODE_GAP },
  column: { width: NODE_SIZE, alignItems: 'center' },
  circle: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: NODE_SIZE,
    height: NODE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: 1,
  },
  line: {
    position: 'absolute',
    top: LINE_TOP,
    bottom: 0,
    width: 2,
    backgroundColor: 'theme:element/foreground/contour/divider',
  },
  content: { flex: 1 },
  body: { gap: 16 },
  header: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12 },
  texts: { flex: 1, gap: 6 },
  times: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
});
