import { HomeHeader } from '@app/shared/tabs/HomeHeader';
import { CONTROL_ROW_HEIGHT } from '@app/shared/tabs/tabs';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Box } from '@kit/styles/Box';
import { useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT, RADIUS } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';

/** The shape that most home pages have, a card above rows, while the page's code loads. */
export function HomePageLoading({ offset = 0 }: { offset?: number }) {
  const { headerInset } = useLayoutInsets();
  return (
    <Box flex={1} bg="element/background/section">
      <View
        accessible
        role="progressbar"
        aria-label="Loading"
        style={[styles.page, { paddingTop: headerInset + offset + 8 }]}
      >
        <Skeleton height={200} borderRadius={RADIUS['radius-lg']} />
        <Skeleton width="40%" height={20} />
        <Skeleton height={128} borderRadius={RADIUS['radius-lg']} />
      </View>
    </Box>
  );
}

/** A whole tab while its code loads. */
export const TabLoading = ({ title, hasControlRow }: { title: string; hasControlRow: boolean }) => (
  <>
    <HomeHeader title={title} />
    <HomePageLoading offset={hasControlRow ? CONTROL_ROW_HEIGHT : 0} />
  </>
);

/** Nearby while its code loads: the search bar and the sheet over a blank map. */
export function NearbyLoading() {
  const { headerInset } = useLayoutInsets();
  return (
    <Box flex={1} bg="element/background/container" accessible role="progressbar" aria-label="Loading">
      <Box bg="element/background/surface" radius="radius-max" style={[styles.search, { top: headerInset - 48 }]} />
      <Box bg="element/background/surface" radius="radius-2xl" style={[styles.page, styles.sheet]}>
        <Skeleton height={36} borderRadius={18} />
        <Skeleton width="50%" height={20} />
        <Skeleton height={72} borderRadius={RADIUS['radius-lg']} />
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  search: { position: 'absolute', left: 16, right: 16, height: 52 },
  sheet: { position: 'absolute', top: '44%', bottom: -24, paddingTop: 28 },
  page: {
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
