import { type StatusMatchVariant, USERVIEW } from '@core/features/status-match/types';
import { CoreImage } from '@kit/images/CoreImage';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Secondary } from '@kit/screen/text';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { ANIMATION_STEP, formatDate } from '../rules';
import { statusMatchStrings } from '../texts';
import type { StatusMatch } from '../use-status-match';
import { PageDescriptionMD, StatusMatchTitle } from './page-parts';

const { HIDDEN, STEP1, STEP2 } = ANIMATION_STEP;

function headerOf({ view, program }: StatusMatch, variant: StatusMatchVariant) {
  switch (view) {
    case USERVIEW.REQUESTED:
      return [
        variant.statusMatchTitlePending,
        variant.statusMatchDescriptionPending,
        variant.statusMatchImagePending,
      ] as const;
    case USERVIEW.SUCCESS:
      return [
        variant.statusMatchTitleActive,
        variant.statusMatchDescriptionActive,
        variant.statusMatchImageActive,
      ] as const;
    case USERVIEW.FAILED:
      return [
        statusMatchStrings.STATUS_MATCH_FAILED_TITLE,
        statusMatchStrings.STATUS_MATCH_FAILED_DESCRIPTION,
        null,
      ] as const;
    default:
      return [variant.title, program?.description, variant.image] as const;
  }
}

/** Key it by the view: an active status's card fades in, then settles. */
export function MatchHeader({ match, variant }: { match: StatusMatch; variant: StatusMatchVariant }) {
  const [title, description, image] = headerOf(match, variant);
  const isActive = match.view === USERVIEW.SUCCESS;
  const isAnimated = !useReducedMotion() && isActive;
  const step = useSharedValue<number>(isAnimated ? HIDDEN : STEP2);
  useEffect(() => step.set(withTiming(STEP2, { duration: 500 })), [step]);
  const entrance = useAnimatedStyle(() => ({
    opacity: Math.min(step.get(), STEP1),
    transform: [{ translateY: (STEP2 - step.get()) * 8 }],
  }));
  const expiresAt = isActive && match.details?.expiresAt;

  return (
    <View style={styles.header}>
      {image && (
        <Animated.View style={entrance}>
          <CoreImage source={{ uri: image.url }} useDynamicSizing={false} style={styles.card} />
        </Animated.View>
      )}
      <StatusMatchTitle bigTitle={match.view === USERVIEW.PRE_ACTIVATION || isActive}>
        {match.fill(title)}
      </StatusMatchTitle>
      <PageDescriptionMD description={match.fill(description)} />
      {expiresAt && <Secondary.Xs>Valid through {formatDate(expiresAt)}</Secondary.Xs>}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 6 },
  card: { width: 200, height: 126, borderRadius: 12, marginBottom: 12 },
});
