import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export interface PageControlProps {
  color?: string;
  inactiveColor?: string;
  spacing?: number;
  /** False draws every dot of a long gallery. */
  limitShownPages?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

interface Position {
  pageCount: number;
  currentPage: number;
}

const MOST_DOTS = 5;
const pagesFrom = (first: number, count: number) => Array.from({ length: count }, (_, index) => first + index);

function Dots({ pages, pageCount, currentPage, ...look }: PageControlProps & Position & { pages: number[] }) {
  const { color = '#FFFFFF', inactiveColor = '#FFFFFF80', spacing = 6, containerStyle } = look;
  // A smaller dot at an end says that there are more pages beyond it.
  const hasMoreBeyond = (page: number) =>
    (page === pages[0] && page > 0) || (page === pages.at(-1) && page < pageCount - 1);
  return (
    <View aria-hidden style={[styles.dots, containerStyle]}>
      {pages.map((page) => {
        const fill = page === currentPage ? color : inactiveColor;
        const colors = { backgroundColor: fill, borderColor: fill, marginHorizontal: spacing / 2 };
        return <View key={page} testID="page-dot" style={[styles.dot, colors, hasMoreBeyond(page) && styles.small]} />;
      })}
    </View>
  );
}

/** Five dots that move along with the current page. */
export function LimitedPageControl(props: PageControlProps & Position) {
  const first = Math.max(0, Math.min(props.currentPage - 2, props.pageCount - MOST_DOTS));
  return <Dots {...props} pages={pagesFrom(first, MOST_DOTS)} />;
}

export function PageControl({ limitShownPages = true, ...props }: PageControlProps & Position) {
  if (limitShownPages && props.pageCount > MOST_DOTS) return <LimitedPageControl {...props} />;
  return <Dots {...props} pages={pagesFrom(0, props.pageCount)} />;
}

const IndicatorDot = ({ isActive }: { isActive: boolean }) => (
  <View aria-hidden style={[styles.customDot, isActive && styles.activeDot]} />
);

export const IndicatorBox = ({ pageCount, currentPage }: Position) => (
  <View accessible role="img" aria-label={`Page ${currentPage + 1} of ${pageCount}`} style={styles.dots}>
    {pagesFrom(0, pageCount).map((page) => (
      <IndicatorDot key={page} isActive={page === currentPage} />
    ))}
  </View>
);

interface CounterProps {
  count: number;
  style?: StyleProp<ViewStyle>;
}

export const CountBoxSolid = ({ count, style }: CounterProps) => (
  <Box
    accessible
    role="img"
    aria-label={`${count} images available`}
    bg="element/background/surface"
    radius="radius-max"
    style={[styles.counter, style]}
  >
    <Icon token="image-regular" size="content-xs" />
    <Label.Sm>{String(count)}</Label.Sm>
  </Box>
);

/** Dark and slightly see-through in both modes. */
export const CounterBox = ({ count, style }: CounterProps) => (
  <ThemeProvider colorOptions={{ mode: 'dark' }}>
    <CountBoxSolid count={count} style={[styles.opaque, style]} />
  </ThemeProvider>
);

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', paddingVertical: 16, pointerEvents: 'none' },
  dot: { width: 6, height: 6, borderRadius: 3, borderWidth: 1 },
  small: { transform: [{ scale: 0.6 }] },
  customDot: { width: 6, height: 6, borderRadius: 3, marginHorizontal: 3, backgroundColor: '#FFFFFF80' },
  activeDot: { width: 16, backgroundColor: '#FFFFFF' },
  counter: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 4,
    paddingHorizontal: 10,
    pointerEvents: 'none',
  },
  opaque: { backgroundColor: '#000000B3' },
});
