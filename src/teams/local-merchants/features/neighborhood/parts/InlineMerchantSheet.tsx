import { selectMapItem } from '@core/features/map/state';
import type { PlxOffer } from '@core/features/placements/types';
import type { RootState } from '@core/features/store/slices';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRows } from '@kit/screen/loading';
import { pageColumn } from '@kit/screen/page-layout';
import { Strong } from '@kit/screen/text';
import { SheetDraggable } from '@kit/sheets/SheetDraggable';
import { BOTTOM_TAB_CONTENT_INSET } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Suspense, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { SHEET_SPRING_RESPONSE_TIME } from '../../neighborhood-map/constants';
import { useOverlaySheet } from '../use-overlay-sheet';

const InlineMerchantPage = lazyPart(() => import('./InlineMerchantPage'));

/** The lower one leaves the merchant's pin in sight. */
const SNAP_POINTS = ['58%', '100%'];

interface Props {
  merchantId?: string;
  offer?: PlxOffer;
  animatedPosition: SharedValue<number>;
  onClosed(): void;
}

/** The selected merchant's page. Its name shows at once; the page follows when it is ready. */
export function InlineMerchantSheet({ merchantId, offer, animatedPosition, onClosed }: Props) {
  const sheet = useOverlaySheet(Boolean(merchantId), 0, onClosed);
  // Kept while the sheet slides away.
  const [shownId, setShownId] = useState(merchantId);
  if (merchantId && merchantId !== shownId) setShownId(merchantId);
  const pageId = useDeferredValue(shownId);
  const name = useSelector((state: RootState) => selectMapItem(state, shownId ?? '')?.name);
  const loading = (
    <View style={pageColumn}>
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
      head={
        <View style={styles.head}>
          <Strong.Sm numberOfLines={1} style={styles.name}>
            {name ?? offer?.merchant?.zelkMerchantName}
          </Strong.Sm>
          <ButtonIcon icon="x-bold" color="secondary" aria-label="Close" onPress={onClosed} />
        </View>
      }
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
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    paddingTop: 4,
    paddingBottom: 10,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  name: { flex: 1 },
  content: { paddingHorizontal: 0, paddingBottom: BOTTOM_TAB_CONTENT_INSET + 32 },
});
