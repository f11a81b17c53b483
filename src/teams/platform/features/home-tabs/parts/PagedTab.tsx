import { HomeHeader } from '@app/shared/tabs/HomeHeader';
import { CONTROL_ROW_HEIGHT } from '@app/shared/tabs/tabs';
import { Box } from '@kit/styles/Box';
import { LayoutInsetsContext, useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { useTextScale } from '@kit/typography/text-scale';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

interface Props {
  title: string;
  pageSwitch: ReactNode;
  /** Shown opposite the switch. */
  action?: ReactNode;
  /** The tab's pages. */
  children: ReactNode;
}

/** The narrowest window in which the title and the switch fit on one line. */
const ONE_LINE_WIDTH = 390;

/** A home tab with several pages. Where its controls would crowd out the title, they get a row of their own. */
export function PagedTab({ title, pageSwitch, action, children }: Props) {
  const insets = useLayoutInsets();
  const lineWidth = useWindowDimensions().width / useTextScale();
  const hasRow = Boolean(action) || lineWidth < ONE_LINE_WIDTH;
  return (
    <>
      <HomeHeader title={title}>{!hasRow && pageSwitch}</HomeHeader>
      {hasRow && (
        <Box bg="element/background/section" style={[styles.row, { top: insets.headerInset }]}>
          {pageSwitch}
          {action}
        </Box>
      )}
      <LayoutInsetsContext value={{ ...insets, headerInset: insets.headerInset + (hasRow ? CONTROL_ROW_HEIGHT : 0) }}>
        {children}
      </LayoutInsetsContext>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 1,
    height: CONTROL_ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    paddingTop: 4,
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
