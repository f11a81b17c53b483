import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';

const SAND = '#e4c79a';
const CLAY = '#d08a62';
const LEAF = '#5f9c7a';
const SKY = '#5f86d6';
const PAPER = '#fdfaf3';

/** Left to right, like a rising bar chart. */
const BUILDINGS = [
  { x: 30, floors: 1, fill: SAND },
  { x: 100, floors: 2, fill: CLAY },
  { x: 170, floors: 3, fill: LEAF },
  { x: 240, floors: 4, fill: SKY },
];
const GROUND = 176;
const FLOOR_HEIGHT = 24;

function Building({ x, floors, fill }: (typeof BUILDINGS)[number]) {
  const top = GROUND - 28 - floors * FLOOR_HEIGHT;
  const windowRows = Array.from({ length: floors }, (_, floor) => top + 9 + floor * FLOOR_HEIGHT);
  return (
    <G>
      <Rect x={x} y={top} width={60} height={GROUND - top} rx={4} fill={fill} />
      {windowRows.map((y) => (
        <Path key={y} d={`M${x + 11} ${y}h14v14h-14zm24 0h14v14h-14z`} fill={PAPER} opacity={0.85} />
      ))}
      <Path d={`M${x + 22} ${GROUND}v-12a8 8 0 0 1 16 0v12z`} fill={PAPER} />
    </G>
  );
}

/** The credit score picture, with its content at the bottom. It grows when the content needs the room. */
export function CreditScoreImg({ children }: { children: ReactNode }) {
  const ink = useZelkTheme().contentPrimary;
  return (
    <Box bg="element/background/container" radius="radius-xl">
      <View aria-hidden style={styles.drawing}>
        <Svg width="100%" height="100%" viewBox="0 0 330 180">
          <Circle cx={56} cy={48} r={18} fill={SAND} opacity={0.6} />
          {BUILDINGS.map((building) => (
            <Building key={building.x} {...building} />
          ))}
          <Path
            d="M36 108q110-16 196-78m-13-1 13 1-3 13M18 176h294"
            fill="none"
            stroke={ink}
            strokeWidth={2.5}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      </View>
      <Box gap="between-xs" p="padding-4xl">
        {children}
      </Box>
    </Box>
  );
}

/** A lease that turns into a rising score. */
export function RentReportingImage() {
  const ink = useZelkTheme().contentPrimary;
  return (
    <View aria-hidden>
      <Svg width={85} height={36} viewBox="0 0 85 36" fill="none" strokeLinecap="round" strokeLinejoin="round">
        <Rect x={1} y={1} width={27} height={34} rx={4} fill={SAND} />
        <Path d="M7 10h15M7 16h15M7 22h8" stroke={PAPER} strokeWidth={2} />
        <Path d="M35 18h11m-4-4 4 4-4 4" stroke={ink} strokeWidth={1.5} />
        <Rect x={53} y={22} width={8} height={13} rx={2} fill={CLAY} />
        <Rect x={64} y={12} width={8} height={23} rx={2} fill={LEAF} />
        <Rect x={75} y={1} width={8} height={34} rx={2} fill={SKY} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ drawing: { width: '100%', aspectRatio: 330 / 180 } });
