import { Box } from '@kit/styles/Box';
import { DYNAMIC_TOOLBAR_HEIGHT, useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { HeaderActions } from './HeaderActions';

interface Props {
  title: string;
  /** Controls of this tab. */
  children?: ReactNode;
}

const NARROW = 375;
/** About what the controls and margins take of the line. */
const CONTROLS_WIDTH = 200;

/**
 * The head of a home tab, rendered before the tab’s list so that keyboards and screen readers get to it first. It lies over
 * the list, which starts below it. Its title is large already and shares one
 * line with the controls, so that these alone grow with the text size. Where they leave it no room for a word, it goes:
 * the bar below names the tab too.
 */
export function HomeHeader({ title, children }: Props) {
  const { headerInset } = useLayoutInsets();
  const { width } = useWindowDimensions();
  const [LargeTitle, letterWidth] = width < NARROW ? [Heading.Lg, 12] : [Heading.Xl, 14];
  // In large letters, “Hello, Christopher” would end in dots.
  const isLong = title.length * letterWidth > width - CONTROLS_WIDTH;
  const Title = isLong ? Heading.Md : LargeTitle;
  return (
    <Box bg="element/background/section" style={[styles.header, { paddingTop: headerInset - DYNAMIC_TOOLBAR_HEIGHT }]}>
      <View style={styles.line}>
        <View style={styles.title}>
          <Title numberOfLines={isLong ? 2 : 1} maxFontSizeMultiplier={1}>
            {title}
          </Title>
        </View>
        <View style={styles.actions}>
          <HeaderActions>{children}</HeaderActions>
        </View>
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  line: {
    flexDirection: 'row',
    // The controls come first on the one line that is seen; a title without room falls onto a second one.
    flexWrap: 'wrap-reverse',
    alignContent: 'flex-end',
    height: DYNAMIC_TOOLBAR_HEIGHT,
    overflow: 'hidden',
    columnGap: 8,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
  title: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 0,
    minWidth: 66,
    height: DYNAMIC_TOOLBAR_HEIGHT,
    justifyContent: 'center',
  },
  actions: { height: DYNAMIC_TOOLBAR_HEIGHT, justifyContent: 'center', marginLeft: 'auto' },
});
