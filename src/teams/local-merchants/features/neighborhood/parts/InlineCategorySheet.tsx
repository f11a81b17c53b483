import { useBottomTabBarHeight } from '@app/shared/tabs/use-bottom-tab-bar-height';
import { CONCIERGE_BAR_HEIGHT } from '@app/teams/platform/features/concierge-host/ConciergeBar';
import { ConciergeFloatingButton } from '@concierge/dictation/ConciergeFloatingButton';
import type { CategoryPage } from '@core/features/categories/section-props';
import { themeContextFromCategorySheetToken } from '@core/features/categories/tokens';
import { getFloatingDisplayKeys } from '@core/features/placements/category-display/lookups';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import type { Detent } from '@kit/sheets/detents';
import { BOTTOM_TAB_CONTENT_INSET } from '@kit/surfaces/insets/layout-insets';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { CategoryTitle } from '../../category/parts/CategoryHeader';
import { useCategorySheetFlatListProps } from '../../category/use-category-list';
import { EquinoxFlowProvider } from '../../gym/flow/EquinoxFlowProvider';
import { canListGymClasses } from '../../gym/links';
import { SHEET_SPRING_RESPONSE_TIME } from '../../neighborhood-map/constants';
import { useOverlaySheet } from '../use-overlay-sheet';
import { InlineNeighborhoodSheet } from './sheet-lists';

export interface InlineCategorySheetProps extends Pick<CategoryPage, 'locationCoordinates' | 'isPlaceAwaited'> {
  categoryToken?: string;
  /** A merchant's page lies over the category, which comes back when that page closes. */
  pdpOpen?: boolean;
  snapPoints: readonly Detent[];
  animatedPosition: SharedValue<number>;
  /** The member closed the sheet. */
  onClosed(): void;
  /** Gets the text of the pressed button. Without it there is no concierge button. */
  onAskCategoryConcierge?: (request: string | undefined) => void;
}

interface ShownCategory {
  /** Stays while the sheet slides away. */
  shownToken?: string;
  /** How many categories have been asked for. Each begins at its top, also the one that was already open. */
  requestCount: number;
}

function CategorySheet({ shownToken, requestCount, ...props }: InlineCategorySheetProps & ShownCategory) {
  const { categoryToken, pdpOpen = false, snapPoints, animatedPosition, onClosed } = props;
  const sheet = useOverlaySheet(Boolean(categoryToken) && !pdpOpen, Math.max(snapPoints.length - 1, 0), onClosed);
  const { locationCoordinates, isPlaceAwaited } = props;
  const list = useCategorySheetFlatListProps({
    categoryToken: shownToken,
    locationCoordinates,
    isPlaceAwaited,
    skipHeader: true,
  });
  const tabBarHeight = useBottomTabBarHeight();
  const { onAskCategoryConcierge } = props;
  const [concierge] = categoryToken && !pdpOpen ? getFloatingDisplayKeys(categoryToken) : [];
  return (
    <EquinoxFlowProvider isActive={canListGymClasses(shownToken)}>
      <InlineNeighborhoodSheet
        {...sheet}
        testID="category-sheet"
        snapPoints={snapPoints}
        animatedPosition={animatedPosition}
        springResponseTime={SHEET_SPRING_RESPONSE_TIME}
        keepsContent={Boolean(categoryToken) && pdpOpen}
        risesWithKeyboard
        head={<CategoryTitle categoryToken={shownToken ?? ''} onClose={onClosed} />}
        {...list}
        contentKey={String(requestCount)}
        ListFooterComponent={<View style={{ height: BOTTOM_TAB_CONTENT_INSET + CONCIERGE_BAR_HEIGHT }} />}
      />
      {concierge && onAskCategoryConcierge && (
        <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, { bottom: tabBarHeight + 12 }]}>
          <ConciergeFloatingButton
            conciergeConfig={concierge}
            onAskConcierge={() => onAskCategoryConcierge(concierge.text)}
          />
        </View>
      )}
    </EquinoxFlowProvider>
  );
}

/** The open category, over the map, in its own colors. */
export default function InlineCategorySheet(props: InlineCategorySheetProps) {
  const { categoryToken } = props;
  const [latest, setLatest] = useState({ categoryToken, shownToken: categoryToken, requestCount: 0 });
  if (categoryToken !== latest.categoryToken) {
    const next = categoryToken ? { shownToken: categoryToken, requestCount: latest.requestCount + 1 } : {};
    setLatest({ ...latest, categoryToken, ...next });
  }
  const { shownToken, requestCount } = latest;
  return (
    <ThemeProvider colorOptions={{ context: themeContextFromCategorySheetToken(shownToken ?? '') }}>
      <PlxFootnoteScreenProvider categoryToken={shownToken ?? ''}>
        <CategorySheet {...props} shownToken={shownToken} requestCount={requestCount} />
      </PlxFootnoteScreenProvider>
    </ThemeProvider>
  );
}
