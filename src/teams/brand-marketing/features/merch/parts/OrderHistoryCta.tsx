import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

export function OrderHistoryCta() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box bg="element/background/container" radius="radius-2xl" overflow="hidden">
      <PressTarget aria-label="Order history" onPress={() => navigateTo('SwagOrderHistory')} style={styles.row}>
        <Thumbnail icon="clock-counter-clockwise-bold" backgroundColor="element/background/surface" />
        <Strong.Xxs style={styles.title}>Order history</Strong.Xxs>
        <Icon token="caret-right-bold" size="content-xs" />
      </PressTarget>
    </Box>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 72,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  title: { flex: 1 },
});
