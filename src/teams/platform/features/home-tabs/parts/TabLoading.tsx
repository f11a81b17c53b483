import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Box } from '@kit/styles/Box';
import { useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT, RADIUS } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { CONTROL_ROW_HEIGHT } from '../tabs';
import { HomeHeader } from './HomeHeader';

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
    <HomePageLoading offset={hasControlRow ? CONTROL_ROW_HEIGHT : 0} />
    <HomeHeader title={title} />
  </>
);

const styles = StyleSheet.create({
  page: {
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
