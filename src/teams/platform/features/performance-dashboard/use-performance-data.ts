import { performanceMonitor } from '@core/services/performance/monitor';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

const read = () => ({
  navigationEvents: performanceMonitor.getNavigationEvents(0),
  networkEvents: performanceMonitor.getNetworkEvents(0),
});

/** Everything that the monitor holds, read again whenever the dashboard comes to the front. */
export function usePerformanceData() {
  const [data, setData] = useState(read);
  // Another function would count as another visit, and each visit reads.
  const loadData = useCallback(() => setData(read()), []);
  useFocusEffect(loadData);
  return { ...data, loadData };
}
