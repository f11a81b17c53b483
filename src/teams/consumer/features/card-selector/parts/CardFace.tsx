import { CoreImage } from '@kit/images/CoreImage';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const CARD_RATIO = 1.575;
/** A smaller card has no room for the wordmark. */
const LEAST_WIDTH_WITH_MARK = 160;

/** A card's art at any width. Decorative: name the card in a text beside it. */
export function CardFace({ imageUrl, width = 240 }: { imageUrl?: string | null; width?: number }) {
  return (
    <Box
      aria-hidden
      pointerEvents="none"
      bg="element/background/container"
      borderWidth="stroke-xs"
      borderColor="element/foreground/contour/outline-alternate"
      alignSelf="center"
      overflow="hidden"
      style={{ width, height: width / CARD_RATIO, borderRadius: Math.max(4, width / 20) }}
    >
      {imageUrl ? <CoreImage resizeMode="fill" source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} /> : null}
      {imageUrl && width >= LEAST_WIDTH_WITH_MARK ? (
        <Heading.Sm
          isHeading={false}
          maxFontSizeMultiplier={1}
          color="visual/foreground/content/on-scrim-black"
          style={{ margin: width / 16 }}
        >
          zelk
        </Heading.Sm>
      ) : null}
    </Box>
  );
}
