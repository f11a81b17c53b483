import { performanceAnalytics } from '@core/services/performance/analytics';
import { usePerformance } from '@core/services/performance/PerformanceProvider';
import type { NavigationEvent, NetworkEvent } from '@core/services/performance/types';
import { showAlert } from '@platform/alert';
import { shareText } from '@platform/share';
import type { DashboardMetrics } from './accessors';

interface Recorded {
  navigationEvents: NavigationEvent[];
  networkEvents: NetworkEvent[];
  metrics: DashboardMetrics;
  loadData: () => void;
}

/** Asks first; then does it, reads the events again and says so. */
function confirm(title: string, question: string, button: string, work: () => Promise<void>) {
  showAlert(title, question, [
    { text: 'Cancel', isCancel: true },
    { text: button, isDestructive: true, onPress: () => void work() },
  ]);
}

export function usePerformanceActions({ navigationEvents, networkEvents, metrics, loadData }: Recorded) {
  const { clearData, resetData } = usePerformance();

  const handleClearData = () =>
    confirm(
      'Clear All Data',
      'Are you sure you want to clear all performance data? This action cannot be undone.',
      'Clear Data',
      async () => {
        clearData();
        loadData();
        showAlert('Success', 'Performance data cleared successfully.');
      },
    );

  const handleResetData = () =>
    confirm(
      'Reset All Data',
      'Are you sure you want to reset all performance data? This will clear all data and restart collection. This action cannot be undone.',
      'Reset Everything',
      async () => {
        await resetData();
        loadData();
        showAlert('Success', 'Performance monitoring reset successfully.');
      },
    );

  async function handleExportData() {
    try {
      const exported = {
        timestamp: new Date().toISOString(),
        insights: performanceAnalytics.generateInsights(),
        metrics,
        navigationEvents,
        networkEvents,
      };
      await shareText({
        title: 'Performance data',
        text: JSON.stringify(exported, null, 2),
        fileName: 'performance-data.json',
      });
    } catch {
      showAlert('Export Failed', 'Failed to export performance data.');
    }
  }

  return { handleClearData, handleResetData, handleExportData };
}
