import { ErrorBoundary, type FallbackProps } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { selectMapItem } from '@core/features/map/state';
import type { PlxOffer } from '@core/features/placements/types';
import type { RootState } from '@core/features/store/slices';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { LoadingRows } from '@kit/screen/loading';
import { pageColumn } from '@kit/screen/page-layout';
import { ErrorState } from '@kit/screen/states';
import { SheetContext } from '@kit/sheets/core/sheet-context';
import { SheetDraggable } from '@kit/sheets/SheetDraggable';
import { BOTTOM_TAB_CONTENT_INSET } from '@kit/surfaces/insets/layout-insets';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { titleOpacity } from '@kit/surfaces/toolbar/title-opacity';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Suspense, useContext, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { createPdpSheetToolbarProps } from '../../merchant-page/sheet-toolbar';
import { SHEET_SPRING_RESPONSE_TIME } from '../../neighborhood-map/constants';
import { useOverlaySheet } from '../use-overlay-sheet';

const SharedPdpContent = lazyPart(() => import('../../merchant-page/SharedPdpContent'));

/** The lower one leaves the merchant's pin in sight. */
const SNAP_POINTS = ['58%', '100%'];

const HEAD_HEIGHT = 60;
/** How far the page has scrolled when the gallery is about to leave. */
const GALLERY_END = 170;

/** The close button floats over the gallery. Once that has scrolled away, a bar with the name comes up behind it. */
function FloatingHead({ name, onClose }: { name?: string; onClose: () => void }) {
  const scrolled = useContext(SheetContext)?.scrolled;
  const backgroundColor = useZelkTheme().newTheme.color['element/background/surface'];
  const pastGallery = useDerivedValue(() => Math.max(0, (scrolled?.get() ?? 0) - GALLERY_END));
  const fade = useAnimatedStyle(() => ({ opacity: titleOpacity(pastGallery.get()) }));
  return (
    <View pointerEvents="box-none" style={styles.head}>
      <Animated.View aria-hidden pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor }, fade]} />
      {/* The sheet's own handle stands for the notch. */}
      <ToolbarElevated {...createPdpSheetToolbarProps(onClose, name)} hasNotch={false} scrollY={pastGallery} />
    </View>
  );
}

/** Leaves the member the map, and the way back to it. */
const BrokenPage = ({ resetError, isResetting }: FallbackProps) => (
  <View style={[pageColumn, styles.loading]}>
    <ErrorState title="We couldn’t load this place" onRetry={resetError} isRetrying={isResetting} error={undefined} />
  </View>
);

interface Props {
  merchantId?: string;
  offer?: PlxOffer;
  animatedPosition: SharedValue<number>;
  onClosed(): void;
}

/** The selected merchant's page. The sheet rises at once; the page follows when it is ready. */
export function InlineMerchantSheet({ merchantId, offer, animatedPosition, onClosed }: Props) {
  const sheet = useOverlaySheet(Boolean(merchantId), 0, onClosed);
  // Kept while the sheet slides away.
  const [shownId, setShownId] = useState(merchantId);
  if (merchantId && merchantId !== shownId) setShownId(merchantId);
  const pageId = useDeferredValue(shownId);
  const name = useSelector((state: RootState) => selectMapItem(state, shownId ?? '')?.name);
  const loading = (
    <View style={[pageColumn, styles.loading]}>
      <LoadingRows />
    </View>
  );

  return (
    <SheetDraggable
      {...sheet}
      testID="merchant-sheet"
      snapPoints={SNAP_POINTS}
      animatedPosition={animatedPosition}
      springResponseTime={SHEET_SPRING_RESPONSE_TIME}
      contentContainerStyle={styles.content}
      head={<FloatingHead name={name ?? offer?.merchant?.zelkMerchantName} onClose={onClosed} />}
    >
      <ErrorBoundary source="merchant-sheet" FallbackComponent={BrokenPage} subject={{ shownId }}>
        <Suspense fallback={loading}>
          {pageId && pageId === shownId ? (
            <SharedPdpContent key={pageId} merchantId={pageId} offer={offer} variant="sheet" onExplore={onClosed} />
          ) : (
            loading
          )}
        </Suspense>
      </ErrorBoundary>
    </SheetDraggable>
  );
}

const styles = StyleSheet.create({
  head: { height: HEAD_HEIGHT, marginBottom: -HEAD_HEIGHT },
  loading: { paddingTop: HEAD_HEIGHT },
  content: { paddingHorizontal: 0, paddingBottom: BOTTOM_TAB_CONTENT_INSET + 32 },
});
