import { HomeTheme } from '@app/shared/home/HomeTheme';
import { iconMapCore, titleMapCore } from '@core/features/awards/campaign-texts';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SplitRow } from '@kit/layout/SplitRow';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { InnerContainer } from '../../lease/parts/layout';
import { isAboutLease, type LeaseOfferItem, swipeStep, useLeaseOffers } from '../lease-offers';

const STACK_OFFSET = 8;
const VISIBLE_CARDS = 3;
/** With the gap beside it. */
const ICON_WIDTH = 36;

export function LoadingSkeleton({ height }: { height: number }) {
  const color = useZelkTheme().newTheme.color['element/background/container-highest'];
  return (
    <Skeleton
      width="100%"
      height={height}
      borderRadius={24}
      colors={[color, color]}
      duration={1500}
      enableTranslate={false}
    />
  );
}

function OfferCard({ offer: { campaignType, onPress } }: { offer: LeaseOfferItem }) {
  const { title, subCopy } = titleMapCore[campaignType];
  return (
    <SplitRow
      end={<Button content="View" accessibilityLabel={title} size="small" color="secondary" onPress={onPress} />}
      edges={ICON_WIDTH}
      style={{ rowGap: 8 }}
    >
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Icon token={iconMapCore[campaignType]} size="content-md" color="action/foreground/content/context" />
        <Box flex={1}>
          <Strong.Xxs>{title}</Strong.Xxs>
          <Secondary.Xs>{subCopy}</Secondary.Xs>
        </Box>
      </Box>
    </SplitRow>
  );
}

/** The front card sets the stack's height; those behind it show only their edge. */
function OfferCardItem({ offer, depth }: { offer: LeaseOfferItem; depth: number }) {
  const style = useAnimatedStyle(() => ({
    opacity: withTiming(depth < VISIBLE_CARDS ? 1 : 0),
    transform: [{ translateY: withTiming(depth * STACK_OFFSET) }, { scale: withTiming(1 - depth * 0.05) }],
  }));
  return (
    <Animated.View style={[depth > 0 && StyleSheet.absoluteFill, { zIndex: VISIBLE_CARDS - depth }, style]}>
      <InnerContainer flexGrow={1}>{depth === 0 && <OfferCard offer={offer} />}</InnerContainer>
    </Animated.View>
  );
}

/** Without `hasLease`, a lease that an offer is about belongs to another home. */
export function LeasingLoyaltyOffersCard({ hasLease }: { hasLease: boolean }) {
  const { offers: all, isLoading } = useLeaseOffers();
  const offers = hasLease ? all : all.filter((offer) => !isAboutLease(offer));
  const [turns, setTurns] = useState(0);
  const onNext = () => setTurns(turns + 1);
  const onPrevious = () => setTurns(turns - 1);
  const swipe = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-12, 12])
    .onEnd(({ translationX, velocityX }) => {
      const step = swipeStep(translationX, velocityX);
      if (step !== 0) scheduleOnRN(step > 0 ? onNext : onPrevious);
    });
  if (isLoading) return <LoadingSkeleton height={120} />;
  const count = offers.length;
  if (count === 0) return null;
  const depthOf = (index: number) => (((index - turns) % count) + count) % count;
  const inFront = offers.find((_, index) => depthOf(index) === 0);
  return (
    <HomeTheme>
      <Box gap="between-sm" pb="padding-xl">
        <SectionHeading
          title="Offers from your property"
          action={
            count > 1 && (
              <ButtonIcon
                icon="caret-right-bold"
                size="XS"
                color="secondary"
                accessibilityLabel="Next offer"
                onPress={onNext}
              />
            )
          }
        />
        <SpokenMessage
          id={`${turns}`}
          text={turns !== 0 && inFront ? titleMapCore[inFront.campaignType].title : undefined}
        />
        <GestureDetector gesture={swipe} touchAction="pan-y">
          <View collapsable={false}>
            {offers.map((offer, index) => (
              <OfferCardItem key={offer.id} offer={offer} depth={depthOf(index)} />
            ))}
          </View>
        </GestureDetector>
      </Box>
    </HomeTheme>
  );
}
