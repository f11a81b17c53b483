import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { useMouseDrag } from '@kit/layout/mouse-scrolling';
import { Row } from '@kit/layout/Row';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { triggerHaptic } from '@platform/haptics';
import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet } from 'react-native';
import { TILE_LINK_URL } from '../partner-links';

const pictures = process.env.EXPO_PUBLIC_PHARMACY_PICTURES_URL || '/-/pictures/product/health';

/** A title shorter than its picture's name, where the service draws pictures by name. */
const eligibleItems: { title: string; picture?: string }[] = [
  { title: 'Sunscreens', picture: 'Sunscreen' },
  { title: 'Face Cleansers', picture: 'Face cleanser' },
  { title: 'Eye Drops', picture: 'Eye drops' },
  { title: 'Pain Relief', picture: 'Pain relief' },
  { title: 'viewMore' },
];

const ITEM_WIDTH = 171;
const ITEM_MARGIN = 24;
const TEXT_HEIGHT = 24;
const MOST_GROWTH = 1.4;
const TILE_PITCH = ITEM_WIDTH + ITEM_MARGIN;

function Tile({ title, picture }: (typeof eligibleItems)[number]) {
  function open() {
    triggerHaptic('impactLight');
    void openLink(TILE_LINK_URL);
  }
  const label = picture ? title : 'View more';
  return (
    <PressTarget role="link" accessibilityLabel={label} onPress={open} style={styles.tile}>
      <Box bg="action/background/context-container" radius="radius-lg" style={styles.picture}>
        {picture ? (
          <CoreImage
            source={{ uri: `${pictures}/${encodeURIComponent(picture)}?w=342&h=342` }}
            style={StyleSheet.absoluteFill}
          />
        ) : (
          <Icon token="arrow-right-regular" size="content-lg" color="action/foreground/content/context" />
        )}
      </Box>
      <Label.Lg numberOfLines={1} maxFontSizeMultiplier={MOST_GROWTH} style={styles.title}>
        {label}
      </Label.Lg>
    </PressTarget>
  );
}

interface AHSButtonProps {
  label: string;
  onPress: () => void;
}

export const AHSButton = ({ label, onPress }: AHSButtonProps) => (
  <PressTarget role="button" onPress={onPress} style={styles.button} pressedStyle={styles.pressed}>
    <Label.Md color="visual/accent/accent-primary" style={styles.label}>
      {label}
    </Label.Md>
    <Icon token="caret-right-bold" size="content-xs" color="visual/accent/accent-primary" />
  </PressTarget>
);

/** What an HSA or FSA pays for, with the way to the partner's store. */
export function EligibleItemsCarousel({ hideCta = false }: { hideCta?: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const scroller = useRef<ScrollViewInstance>(null);
  const [offset, setOffset] = useState(0);
  const [end, setEnd] = useState(TILE_PITCH);
  const animated = !useReducedMotion();
  useMouseDrag(scroller);

  const step = (direction: 1 | -1) => {
    const tile = Math.round(offset / TILE_PITCH) + direction;
    scroller.current?.scrollTo({ x: tile * TILE_PITCH, animated });
  };

  return (
    <Box gap="between-md">
      <Row justifyContent="space-between" style={styles.header}>
        <Box flexShrink={1}>
          <Heading.Sm>Use your HSA or FSA for</Heading.Sm>
        </Box>
        <Row style={styles.arrows}>
          <ButtonIcon
            icon="caret-left-bold"
            color="secondary"
            accessibilityLabel="Previous items"
            isDisabled={offset <= 1}
            onPress={() => step(-1)}
          />
          <ButtonIcon
            icon="caret-right-bold"
            color="secondary"
            accessibilityLabel="Next items"
            isDisabled={offset >= end - 1}
            onPress={() => step(1)}
          />
        </Row>
      </Row>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={scroller}
        horizontal
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          setOffset(contentOffset.x);
          setEnd(contentSize.width - layoutMeasurement.width);
        }}
      >
        {eligibleItems.map((item) => (
          <Tile key={item.title} {...item} />
        ))}
      </ScrollView>
      {!hideCta && (
        <AHSButton label="See how automatic savings work" onPress={() => navigateTo('AutomaticHealthcareSavings')} />
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  label: { flexShrink: 1 },
  header: { gap: 12 },
  arrows: { gap: 8 },
  tile: { width: ITEM_WIDTH, marginRight: ITEM_MARGIN, gap: 8, borderRadius: 16 },
  picture: {
    width: ITEM_WIDTH,
    height: ITEM_WIDTH,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: {
    fontSize: getAdjustedFontSize(18, MOST_GROWTH),
    lineHeight: getAdjustedLineHeight(TEXT_HEIGHT, MOST_GROWTH),
  },
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, minHeight: 44 },
  pressed: { opacity: 0.5 },
});
