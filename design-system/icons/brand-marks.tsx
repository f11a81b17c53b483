import { Text, View } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { contextPalettes } from '../tokens/context-palettes';
import { FONT } from '../tokens/typography';
import { brickFaces, markCourses, shieldPath, tablePath } from './brand-paths';
import { Drawing } from './Drawing';

const blue = contextPalettes.brand.muted;
const markLayers = (color: string) => markCourses.map((path) => ({ path, color }));

/** A name set as a mark: it keeps its size whatever the text setting. */
const Wordmark = ({ text, size, color }: { text: string; size: number; color: string }) => (
  <Text
    allowFontScaling={false}
    style={{ fontFamily: FONT.semibold, fontSize: size, lineHeight: size * 1.2, letterSpacing: size * -0.03, color }}
  >
    {text}
  </Text>
);

export interface LogoProps {
  color?: ColorToken;
  /** Height of the letters in points. */
  size?: number;
}

/** The program's name as its logo. */
export function Logo({ color = 'element/foreground/content/on-surface', size = 20 }: LogoProps) {
  const { newTheme } = useZelkTheme();
  return <Wordmark text="zelk" size={size} color={newTheme.color[color]} />;
}

interface ZelkBrickLogoProps {
  color?: string;
  noPadding?: boolean;
  fontSize?: number;
}

export function ZelkBrickLogo({ color, noPadding = false, fontSize = 14 }: ZelkBrickLogoProps) {
  const { contentPrimary } = useZelkTheme();
  return <Drawing layers={markLayers(color ?? contentPrimary)} width={fontSize} style={!noPadding && { padding: 4 }} />;
}

/** Top and front of each tier's brick: two tones, so that one of them shows on any page. */
const tierBricks = [
  ['#C4C7CE', '#8B919D'],
  ['#8DA2FF', '#2447F0'],
  ['#D5DAE3', '#8792A5'],
  ['#EBCB83', '#B98A2C'],
  ['#EDE4D0', '#6B5427'],
] as const;

interface ZelkTiersBrickProps {
  tier: number;
  width?: number;
  height?: number;
}

export function ZelkTiersBrick({ tier, width = 16, height = 16 }: ZelkTiersBrickProps) {
  const colors = tierBricks[tier] ?? tierBricks[0];
  const layers = brickFaces.map((path, face) => ({ path, color: colors[face] }));
  return <Drawing layers={layers} width={width} height={height} />;
}

/** The mark lies in the middle of the shield, so it is drawn over it at a smaller scale. */
export const ZelkProtectShield = ({ size = 40 }: { size?: number }) => (
  <View style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
    <Drawing layers={[{ path: shieldPath, color: blue }]} width={size} style={{ position: 'absolute' }} />
    <Drawing layers={markLayers('#FFFFFF')} width={size * 0.46} />
  </View>
);

export const ZelkRewardsLogomark = ({ size = 40 }: { size?: number }) => (
  <View
    style={{
      width: size,
      height: size,
      borderRadius: size / 2,
      backgroundColor: blue,
      alignItems: 'center',
      justifyContent: 'center',
    }}
  >
    <Drawing layers={markLayers('#FFFFFF')} width={size * 0.56} />
  </View>
);

function NamedMark({ text, size }: { text: string; size: number }) {
  const { contentPrimary } = useZelkTheme();
  return <Wordmark text={text} size={size} color={contentPrimary} />;
}

export const ZelkRewardsCorvantaWoodmark = ({ size = 18 }: { size?: number }) => (
  <NamedMark text="corvanta" size={size} />
);
/** The table-booking partner: a table seen from above, with the name beside it when asked. */
export const OpenTableIcon = ({ withName = false, size = 18 }: { withName?: boolean; size?: number }) => (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: 5 }}>
    <Drawing layers={[{ path: tablePath, color: '#D93B40' }]} width={size} />
    {withName && <NamedMark text="OpenTable" size={size * 0.8} />}
  </View>
);

export const DuderOveraLogo = ({ size = 18 }: { size?: number }) => <NamedMark text="Duder Overa" size={size} />;
