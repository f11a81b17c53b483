import { HeaderActions } from '@app/teams/platform/features/home-tabs/parts/HeaderActions';
import { HomeHeader } from '@app/teams/platform/features/home-tabs/parts/HomeHeader';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { DYNAMIC_TOOLBAR_HEIGHT, useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

/** The head of the tab says which home is paid for. */
export function RentHeader() {
  const { headerInset } = useLayoutInsets();
  const home = useSelector(selectResidentUnit);
  const address = [home?.lineOne, home?.name].filter(Boolean).join(', ');
  if (!address) return <HomeHeader title="Rent" />;
  return (
    <Box
      bg="element/background/section"
      style={[styles.header, { height: headerInset, paddingTop: headerInset - DYNAMIC_TOOLBAR_HEIGHT }]}
    >
      <View style={styles.home}>
        <Secondary.Xs numberOfLines={1} maxFontSizeMultiplier={1.3}>
          Your home
        </Secondary.Xs>
        <ScreenTitleContext value={true}>
          <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.3}>
            {address}
          </Heading.Xs>
        </ScreenTitleContext>
      </View>
      <HeaderActions />
    </Box>
  );
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  home: { flex: 1, minWidth: 0 },
});
