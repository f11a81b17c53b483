import { selectMapItem } from '@core/features/map/state';
import type { PlxOffer } from '@core/features/placements/types';
import type { RootState } from '@core/features/store/slices';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRows } from '@kit/screen/loading';
import { pageColumn } from '@kit/screen/page-layout';
import { Strong } from '@kit/screen/text';
import { SheetContext } from '@kit/sheets/core/sheet-context';
import { SheetDraggable } from '@kit/sheets/SheetDraggable';
import { BOTTOM_TAB_CONTENT_INSET } from '@kit/surfaces/insets/layout-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Suspense, useContext, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { SHEET_SPRING_RESPONSE_TIME } from '../../neighborhood-map/constants';
import { useOverlaySheet } from '../use-overlay-sheet';

const InlineMerchantPage = lazyPart(() => import('./InlineMerchantPage'));

/** The lower one leaves the merchant's pin in sight. */
const SNAP_POINTS = ['58%', '100%'];

const HEAD_HEIGHT = 60;
/** How far the page has scrolled when the gallery is about to leave. */
const BAR_FADE_RANGE = [160, 220];

/** The close button floats over the gallery. Once that has scrolled away, a bar with the name comes up behind it. */
function FloatingHead({ name, onClose }: { name?: string; onClose: () => void }) {
  const scrolled = useContext(SheetContext)?.scrolled;
  const backgroundColor = useZelkTheme().newTheme.color['element/background/surface'];
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(scrolled?.get() ?? 0, BAR_FADE_RANGE, [0, 1], 'clamp'),
  }));
  return (
    <View pointerEvents="box-none" style={styles.head}>
      <Animated.View aria-hidden pointerEvents="none" style={[styles.bar, { backgroundColor }, fade]}>
        <Strong.Sm numberOfLines={1} maxFontSizeMultiplier={1.5}>
          {name}
        </Strong.Sm>
      </Animated.View>
      <ButtonIcon icon="x-bold" color="harmony" aria-label="Close" onPress={onClose} />
    </View>
  );
}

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
      <Suspense fallback={loading}>
        {pageId && pageId === shownId ? (
          <InlineMerchantPage key={pageId} merchantId={pageId} offer={offer} onExplore={onClosed} />
        ) : (
          loading
        )}
      </Suspense>
    </SheetDraggable>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingTop: 12,
    height: HEAD_HEIGHT,
    marginBottom: -HEAD_HEIGHT,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  bar: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    paddingLeft: LAYOUT.body['margin-standard'],
    paddingRight: 72,
  },
  loading: { paddingTop: HEAD_HEIGHT },
  content: { paddingHorizontal: 0, paddingBottom: BOTTOM_TAB_CONTENT_INSET + 32 },
});
