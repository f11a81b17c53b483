import type { PlxLayoutProps } from '@app/shared/offers/types';
import { useVisibility } from '@app/shared/offers/use-visibility';
import type { VisibilityInsets } from '@app/shared/offers/visibility';
import type { PlxOffer } from '@core/features/placements/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Divider } from '@kit/layout/Divider';
import { memo, type ReactNode, Suspense, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';

// It brings the animation library, which a list's first page doesn't need.
const FadeInRow = lazyPart(() => import('./FadeInRow'));

/** No insets: a row counts as visible as soon as any of it is. */
export const OFFER_LIST_VISIBILITY_THRESHOLD = { top: 0, bottom: 0, left: 0, right: 0 } as const;
const VISIBILITY_DELAY_MS = 500;

interface SensorProps {
  onChange: (isVisible: boolean) => void;
  threshold: VisibilityInsets;
  /** How long a change has to last, in milliseconds. */
  delay: number;
  children: ReactNode;
}

export function VisibilitySensor({ onChange, threshold, delay, children }: SensorProps) {
  const [isVisible, setVisible] = useState(false);
  const reported = useRef(false);
  const view = useVisibility((percent) => setVisible(percent > 0), threshold);
  const report = useEffectEvent(onChange);

  useEffect(() => {
    if (isVisible === reported.current) return;
    const timer = setTimeout(() => {
      reported.current = isVisible;
      report(isVisible);
    }, delay);
    return () => clearTimeout(timer);
  }, [isVisible, delay]);

  return (
    <View ref={view} collapsable={false}>
      {children}
    </View>
  );
}

export const PaginationFadeInRow = ({
  animateEntrance,
  children,
}: {
  animateEntrance: boolean;
  children: ReactNode;
}) =>
  animateEntrance ? (
    <Suspense fallback={null}>
      <FadeInRow>{children}</FadeInRow>
    </Suspense>
  ) : (
    children
  );

interface RowProps {
  offer: PlxOffer;
  index: number;
  /** For a row that arrived with a further page. */
  animateEntrance: boolean;
  onVisibilityChange: (isVisible: boolean, index: number, offer: PlxOffer) => void;
}

export const TrackedOfferRow = ({ offer, index, children, ...row }: RowProps & { children: ReactNode }) => (
  <VisibilitySensor
    threshold={OFFER_LIST_VISIBILITY_THRESHOLD}
    delay={VISIBILITY_DELAY_MS}
    onChange={(isVisible) => row.onVisibilityChange(isVisible, index, offer)}
  >
    <PaginationFadeInRow animateEntrance={row.animateEntrance}>{children}</PaginationFadeInRow>
  </VisibilitySensor>
);

export const CardLayoutOfferItem = memo(function CardLayoutOfferItem({
  renderBlock,
  ...row
}: RowProps & Pick<PlxLayoutProps, 'renderBlock'>) {
  return <TrackedOfferRow {...row}>{renderBlock(row.offer, row.index)}</TrackedOfferRow>;
});

export const OfferListDivider = ({ horizontalInset }: { horizontalInset: number }) => (
  <View style={{ paddingHorizontal: horizontalInset }}>
    <Divider color="element/foreground/contour/divider" />
  </View>
);
