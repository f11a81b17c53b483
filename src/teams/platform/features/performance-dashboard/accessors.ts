/*
 * Derives the dashboard's figures from two sources: the analytics service, which gives navigation
 * totals, score and issues, and the event lists passed in, which give the request figures. A
 * separate hook works out the figures for each tab from grouped navigations.
 */
import { performanceAnalytics } from '@core/services/performance/analytics';
import { mean } from '@core/services/performance/figures';
import type { NavigationEvent, NetworkEvent } from '@core/services/performance/types';
import { useState } from 'react';
import { groupNavigations } from './navigation-groups';
import { analyseTabs, findIssues } from './tab-analysis';

/**
 * Both averages are rounded to whole numbers; the score is passed on as the analytics give it.
 */
export interface DashboardMetrics {
  averageNavigationTime: number;
  totalNavigations: number;
  totalNetworkRequests: number;
  averageRequestTime: number;
  performanceScore: number;
  issueCount: number;
}

export const useEnhancedNavigationEvents = (navigationEvents: NavigationEvent[]) => groupNavigations(navigationEvents);

/**
 * A request counts when it is completed and has a duration. A duration of 0 stays in, because the
 * test is for undefined.
 */
const durationsOf = (events: NetworkEvent[]) =>
  events.flatMap(({ status, duration }) => (status === 'completed' && duration !== undefined ? [duration] : []));

/** The analytics read the monitor itself; the events only tell that there is something new. */
const insightsOf = (_events: NetworkEvent[]) => performanceAnalytics.generateInsights();

export function usePerformanceMetrics(networkEvents: NetworkEvent[]): DashboardMetrics {
  const insights = insightsOf(networkEvents);
  // The initialiser runs on mount, so this list stays the same until the component mounts again.
  const [issues] = useState(() => performanceAnalytics.detectIssues());
  return {
    averageNavigationTime: Math.round(insights.navigation.averageNavigationTime),
    totalNavigations: insights.navigation.totalNavigations,
    totalNetworkRequests: networkEvents.length,
    averageRequestTime: Math.round(mean(durationsOf(networkEvents))),
    performanceScore: insights.performance.performanceScore,
    issueCount: issues.length,
  };
}

/** What each tab costs, and which navigations had trouble, newest first. */
export function usePerformanceAnalysis(navigationEvents: NavigationEvent[], networkEvents: NetworkEvent[]) {
  // Entries that lead nothing have no measured duration and would count as navigations of 0 ms.
  // The filter keeps the newest-first order.
  const navigations = groupNavigations(navigationEvents).filter(({ isGroupLeader }) => isGroupLeader);
  return {
    tabs: analyseTabs(navigations, networkEvents),
    issues: navigations.flatMap((navigation) => findIssues(navigation, networkEvents) ?? []),
  };
}
