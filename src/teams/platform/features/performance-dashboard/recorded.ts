/*
 * Carries the recorded events and their metrics to the tabs through a React context.
 */
import type { NavigationEvent, NetworkEvent } from '@core/services/performance/types';
import { createContext, useContext } from 'react';
import type { DashboardMetrics } from './accessors';

export interface Recorded {
  navigationEvents: NavigationEvent[];
  networkEvents: NetworkEvent[];
  metrics: DashboardMetrics;
}

/** What the dashboard's tabs show. */
export const RecordedContext = createContext<Recorded | undefined>(undefined);

export function useRecorded(): Recorded {
  const recorded = useContext(RecordedContext);
  // The context defaults to undefined, so a tab used outside the provider fails here with a clear
  // message.
  if (!recorded) throw new Error('The tabs of the dashboard stand inside it');
  return recorded;
}
