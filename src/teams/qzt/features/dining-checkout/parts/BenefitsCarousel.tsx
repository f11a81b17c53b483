import ZelkIcon from '@kit/icons/ZelkIcon';
import { GradientDrawing } from '@kit/images/GradientDrawing';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';

interface Benefit {
  title: string;
  description: string;
  iconName: string;
}

export const staticBenefitsList: Benefit[] = [
  {
    title: 'Mobile Checkout',
    description: 'Pay your check right from your phone with Zelk Mobile Checkout',
    iconName: 'house-account-check',
  },
  {
    title: 'Earn Points',
    description: 'Earn Zelk Points on your check, in addition to your usual card benefits',
    iconName: 'zelk-points-inverse',
  },
];

const GLOW = '#D49A38';
const GLOW_SIZE = 360;

/** A warm light behind a card. */
export const GradientBackground = () => (
  <View pointerEvents="none" style={styles.glow}>
    <GradientDrawing
      id={`benefit-glow-${useId()}`}
      center={['50%', '50%']}
      radii={{ r: '50%' }}
      stops={[
        { offset: 0, stopColor: GLOW, stopOpacity: 1 },
        { offset: 1, stopColor: GLOW, stopOpacity: 0 },
      ]}
    />
  </View>
);

const BenefitCard = ({ item }: { item: Benefit }) => (
  <Box bg="element/background/surface" radius="radius-lg" p="padding-3xl" gap="between-xs" style={styles.card}>
    <GradientBackground />
    <ZelkIcon name={item.iconName} />
    <Strong.Xs>{item.title}</Strong.Xs>
    <Secondary.Xs>{item.description}</Secondary.Xs>
  </Box>
);

/** What paying in the app brings. */
export const BenefitsCarousel = () => (
  // Without a control in it, the keyboard reaches the list only by itself.
  <HorizontalScroller tabIndex={0} snapToInterval={CARD_WIDTH + GAP} contentContainerStyle={styles.cards}>
    {staticBenefitsList.map((item) => (
      <BenefitCard key={item.title} item={item} />
    ))}
  </HorizontalScroller>
);

const CARD_WIDTH = 260;
const GAP = 12;

const styles = StyleSheet.create({
  cards: { gap: GAP, paddingRight: 20 },
  card: { width: CARD_WIDTH, overflow: 'hidden' },
  glow: {
    position: 'absolute',
    right: '70%',
    bottom: -20,
    width: GLOW_SIZE,
    height: GLOW_SIZE,
    opacity: 0.28,
  },
});
