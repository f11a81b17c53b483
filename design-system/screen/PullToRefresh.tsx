import type { ReactNode } from 'react';
import { RefreshControl, type StyleProp, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import { SECONDARY_COLOR } from './text';
import { useRefresh } from './use-refresh';

export interface PullToRefreshProps {
  onRefresh: () => unknown;
  /** Set by the scroll view, which wraps itself in its refresh control on Android and in the browser. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A scroll view's `refreshControl` that keeps its own spinner state. */
export function PullToRefresh({ onRefresh, ...fromScrollView }: PullToRefreshProps) {
  const { isRefreshing, refresh } = useRefresh(onRefresh);
  const tint = useZelkTheme().newTheme.color[SECONDARY_COLOR];
  return <RefreshControl {...fromScrollView} refreshing={isRefreshing} onRefresh={refresh} tintColor={tint} />;
}
