import { OfferImage } from '@app/shared/offers/card-content';
import { ALL_BRANDS_IMAGE_URL } from '@core/features/fitness/constants';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const SIDE_MARGIN = 20;
const TILE_WIDTH = 118;

/** Where the name in the page's configuration is too long or misspelled. */
const BRAND_DISPLAY_NAMES = new Map([
  ['corepoweryoga', 'CorePower'],
  ['rumble', 'Rumble'],
  ['SoulCycle-001', 'SoulCycle'],
]);

export interface BrandTile {
  id: string;
  label: string;
  /** The brand's key. */
  logo?: string;
}

interface CardProps {
  name: string;
  imageUrl?: string;
  isSelected: boolean;
  onPress: () => void;
}

const FitnessBrandCard = ({ name, imageUrl, isSelected, onPress }: CardProps) => (
  <PressTarget aria-pressed={isSelected} onPress={onPress} style={styles.target}>
    <Box bg="element/background/container-high" radius="radius-xl" style={styles.card}>
      <OfferImage url={imageUrl} width={TILE_WIDTH} style={StyleSheet.absoluteFill} />
      {/* Keeps the name readable on any picture. */}
      <Box bg="visual/background/scrim-black" style={styles.scrim} />
      <Label.Md
        weight="emphasis"
        color="visual/fixed/neutral/neutral-fixed-white"
        maxFontSizeMultiplier={1.3}
        style={styles.name}
      >
        {name}
      </Label.Md>
    </Box>
    {isSelected && (
      <Box
        pointerEvents="none"
        radius="radius-2xl"
        borderColor="action/foreground/contour/outline-primary"
        style={styles.ring}
      />
    )}
  </PressTarget>
);

interface Props {
  tiles: readonly BrandTile[];
  selectedId: string | null;
  onSelect: (tile: BrandTile) => void;
}

/** The partner brands. Choosing one narrows the page to it. */
export default function FitnessBrandsBanner({ tiles, selectedId, onSelect }: Props) {
  const { findPartner } = useFitnessPartners();
  return (
    <HorizontalScroller role="group" aria-label="Studios" style={styles.bleed} contentContainerStyle={styles.row}>
      {tiles.map((tile) => {
        const brand = tile.logo ?? tile.id;
        return (
          <FitnessBrandCard
            key={tile.id}
            name={BRAND_DISPLAY_NAMES.get(brand) ?? tile.label}
            imageUrl={tile.id === 'all' ? ALL_BRANDS_IMAGE_URL : findPartner(brand)?.heroImage}
            isSelected={tile.id === selectedId}
            onPress={() => onSelect(tile)}
          />
        );
      })}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  bleed: { marginHorizontal: -SIDE_MARGIN },
  row: { gap: 16, paddingHorizontal: SIDE_MARGIN, paddingVertical: 6 },
  target: { borderRadius: 20 },
  card: {
    minWidth: 110,
    maxWidth: 130,
    width: TILE_WIDTH,
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  scrim: { ...StyleSheet.absoluteFill, opacity: 0.65 },
  name: { paddingHorizontal: 8, textAlign: 'center' },
  ring: { position: 'absolute', top: -4, right: -4, bottom: -4, left: -4, borderWidth: 2 },
});
