import { Box } from '@kit/styles/Box';
import { DYNAMIC_TOOLBAR_HEIGHT, useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { HeaderActions } from './HeaderActions';

interface Props {
  title: string;
  /** Controls of this tab. */
  children?: ReactNode;
}

/**
 * The head of a home tab. It lies over the tab’s list, which starts below it. Its title is large already and shares one
 * line with the controls, so that these alone grow with the text size.
 */
export function HomeHeader({ title, children }: Props) {
  const { headerInset } = useLayoutInsets();
  return (
    <Box
      bg="element/background/section"
      style={[styles.header, { height: headerInset, paddingTop: headerInset - DYNAMIC_TOOLBAR_HEIGHT }]}
    >
      <Heading.Xl numberOfLines={1} maxFontSizeMultiplier={1} style={styles.title}>
        {title}
      </Heading.Xl>
      <HeaderActions>{children}</HeaderActions>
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
  title: { flex: 1 },
});
