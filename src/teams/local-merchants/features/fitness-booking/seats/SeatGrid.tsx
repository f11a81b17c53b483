import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { normalizeLpId } from '@core/features/fitness/brands';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { useRef, useState } from 'react';
import { type HostInstance, StyleSheet, useWindowDimensions, View } from 'react-native';
import { FitnessSeat, RoomItem } from './FitnessSeat';
import { CELL_SIZE, getGridContentWidth } from './grid-size';
import { buildSeatGrid, getSpotState, isSpotDisabled, type PositionedSpot } from './seat-grid';
import { findNeighbor, inReadingOrder } from './seat-order';

const PHONE_WIDTH = 600;

interface Props {
  spots: readonly SeatMapSpot[];
  brand: string;
  instructorName?: string;
  /** A free member-day seat is being booked. */
  isVelloraBooking: boolean;
  selectedSpot?: SeatMapSpot;
  onSelect: (spot: SeatMapSpot) => void;
}

/** The studio's room. One stop for the Tab key; the arrow keys move from seat to seat. */
export function SeatGrid({ spots, brand, instructorName, isVelloraBooking, selectedSpot, onSelect }: Props) {
  const { width: windowWidth } = useWindowDimensions();
  const [viewportWidth, setViewportWidth] = useState(0);
  const [focusedId, setFocusedId] = useState<SeatMapSpot['id']>();
  const targets = useRef(new Map<SeatMapSpot['id'], HostInstance | null>());

  const isMobile = windowWidth < PHONE_WIDTH;
  const { dimensions, positionedSpots } = buildSeatGrid(spots, {
    brand: normalizeLpId(brand),
    cellSize: CELL_SIZE,
    isMobile,
  });
  const ordered = inReadingOrder(positionedSpots);
  const isSeat = ({ spot }: PositionedSpot) => spot.type !== 'FAN' && spot.type !== 'INSTRUCTOR';
  const free = ordered.filter((seat) => isSeat(seat) && !isSpotDisabled(seat.spot, isVelloraBooking));
  const tabStopId =
    [focusedId, selectedSpot?.id].find((id) => free.some(({ spot }) => spot.id === id)) ?? free[0]?.spot.id;

  function moveFocus(event: { key: string; preventDefault(): void }) {
    const from = free.find(({ spot }) => spot.id === tabStopId);
    const next = from && findNeighbor(free, from, event.key);
    if (event.key.startsWith('Arrow')) event.preventDefault();
    if (next) targets.current.get(next.spot.id)?.focus();
  }

  return (
    <View style={styles.map} onLayout={({ nativeEvent }) => setViewportWidth(nativeEvent.layout.width)}>
      <HorizontalScroller
        contentContainerStyle={[styles.content, { width: getGridContentWidth(dimensions, viewportWidth) }]}
      >
        <Box bg="element/background/container" style={styles.floor}>
          <View
            role="radiogroup"
            aria-label="Spots in the room"
            style={{ width: dimensions.width, height: dimensions.height }}
            {...({ onKeyDown: moveFocus } as object)}
          >
            {ordered.map(({ spot, position }) => {
              const isSelected = spot.id === selectedSpot?.id;
              const state = getSpotState(isSpotDisabled(spot, isVelloraBooking), isSelected);
              return (
                <View key={`${spot.id} ${position.top} ${position.right}`} style={[styles.cell, position]}>
                  {isSeat({ spot, position }) ? (
                    <FitnessSeat
                      ref={(target) => void targets.current.set(spot.id, target)}
                      spot={spot}
                      state={state}
                      isTabStop={spot.id === tabStopId}
                      onFocus={() => setFocusedId(spot.id)}
                      onPress={() => onSelect(spot)}
                    />
                  ) : (
                    <RoomItem spot={spot} instructorName={instructorName} />
                  )}
                </View>
              );
            })}
          </View>
        </Box>
      </HorizontalScroller>
    </View>
  );
}

const styles = StyleSheet.create({
  /** Rooms are wide, so the map goes to the edges of the screen. */
  map: { marginHorizontal: -LAYOUT.body['margin-standard'] },
  content: { alignItems: 'center', justifyContent: 'center' },
  floor: { paddingTop: 16, paddingHorizontal: 14, borderRadius: 28 },
  cell: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
