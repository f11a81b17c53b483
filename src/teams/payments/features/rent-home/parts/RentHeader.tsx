import { useMyHomeHeader } from '@app/shared/home/use-my-home-header';
import { HeaderActions } from '@app/shared/tabs/HeaderActions';
import { HomeHeader } from '@app/shared/tabs/HomeHeader';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { DYNAMIC_TOOLBAR_HEIGHT, useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { StyleSheet, View } from 'react-native';

/** The head of the tab names the current home and opens the switcher. */
export function RentHeader() {
  const { headerInset } = useLayoutInsets();
  const { caption, title, isNarrow, openSwitcher } = useMyHomeHeader();
  if (!title) return <HomeHeader title="Rent" />;
  const Title = isNarrow ? Heading.Xxs : Heading.Xs;
  return (
    <Box
      bg="element/background/section"
      style={[styles.header, { height: headerInset, paddingTop: headerInset - DYNAMIC_TOOLBAR_HEIGHT }]}
    >
      <PressTarget role="button" accessibilityHint="Switch or add a home" style={styles.home} onPress={openSwitcher}>
        <Secondary.Xs numberOfLines={1} maxFontSizeMultiplier={1.3}>
          {caption}
        </Secondary.Xs>
        <View style={styles.title}>
          <ScreenTitleContext value={true}>
            <Title numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.address}>
              {title}
            </Title>
          </ScreenTitleContext>
          <Icon token="caret-down-bold" size="content-2xs-h" />
        </View>
      </PressTarget>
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
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  home: { flex: 1, minWidth: 0, minHeight: 44, justifyContent: 'center' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  address: { flexShrink: 1 },
});
