import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type { SwagArtistNote } from '@core/features/merch/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary, Strong } from '@kit/screen/text';
import { Shadow } from '@kit/shadows/Shadow';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { useIsNarrow } from '@kit/typography/larger-text';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';

const LETTERS = [
  { right: -103, bottom: -106, rotation: 3.37 },
  { right: -48, bottom: -67, rotation: -4.77 },
];
const PAPER = '#FDFEFF';

const Signature = ({ color }: { color: string }) => (
  <Svg width={55} height={18} viewBox="0 0 55 18" fill="none">
    <Path
      d="M2 14C5 4 8 2 8 6s-2 8 0 8 4-11 6-10-2 10 1 10 3-5 4-5 0 5 2 5 3-5 5-5-1 5 2 4 2-4 4-4 1 4 3 4 5-12 7-11-5 11-2 11 4-5 6-4 0 4 6 1"
      stroke={color}
      strokeWidth={1.1}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

interface MiniLetterCardProps {
  body: string;
  /** In degrees. */
  rotation: number;
  style?: StyleProp<ViewStyle>;
}

export function MiniLetterCard({ body, rotation, style }: MiniLetterCardProps) {
  return (
    <View style={[styles.letter, { transform: [{ rotate: `${rotation}deg` }] }, style]} aria-hidden>
      <Shadow token="elevation" mode="elevation3" borderRadius="radius-sm">
        <View style={styles.paper}>
          <Signature color="#2E3440" />
          <Label.Xs maxFontSizeMultiplier={1} style={styles.print}>
            {body}
          </Label.Xs>
        </View>
      </Shadow>
    </View>
  );
}

/** Peeks at the artist's letter, and opens it. */
export function ArtistNoteCard({ note: { artist, body } }: { note: SwagArtistNote }) {
  const [isOpen, setIsOpen] = useState(false);
  const { radius, color } = useZelkTheme().newTheme;
  const isNarrow = useIsNarrow();
  return (
    <>
      <PressTarget
        onPress={() => setIsOpen(true)}
        style={[
          styles.card,
          isNarrow && styles.tall,
          { borderRadius: radius['radius-2xl'], backgroundColor: color['element/background/container'] },
        ]}
      >
        {LETTERS.map(({ rotation, ...place }) => (
          <MiniLetterCard key={rotation} body={body} rotation={rotation} style={[styles.placed, place]} />
        ))}
        <View style={[styles.title, isNarrow && styles.wide]}>
          <Strong.Xs>A note from the artist</Strong.Xs>
          <Secondary.Sm>{artist}</Secondary.Sm>
        </View>
      </PressTarget>
      {isOpen && (
        <SheetPartial
          index={0}
          accessibilityLabel="A note from the artist"
          toolbar={{ mainContent: <Heading.Xs>{artist}</Heading.Xs> }}
          onClosed={() => setIsOpen(false)}
        >
          <Box gap="between-md" pt="padding-xl" pb="padding-4xl">
            <Markdown>{body}</Markdown>
            <Signature color={color['element/foreground/content/on-surface']} />
          </Box>
        </SheetPartial>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 177, overflow: 'hidden', padding: 20 },
  title: { width: 150, minHeight: 50, gap: 2 },
  /** Where the words would reach the letters beside them, they stand above. */
  tall: { paddingBottom: 128 },
  wide: { width: '100%' },
  placed: { position: 'absolute' },
  letter: { width: 244, height: 171, pointerEvents: 'none' },
  paper: {
    width: 244,
    height: 171,
    flexDirection: 'row',
    gap: 13,
    padding: 16,
    borderRadius: 11,
    backgroundColor: PAPER,
    overflow: 'hidden',
  },
  /** The paper is white in both modes. */
  print: {
    flex: 1,
    fontSize: getAdjustedFontSize(5.7, 1),
    lineHeight: 8.15,
    includeFontPadding: false,
    color: '#5C616C',
  },
});
