import { formatNumber } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { sortBy } from '@core/services/utilities/sort-by';
import { LineChart, type LineSeries } from '@kit/charts/LineChart';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import type { SpendInsights } from '../requests';
import { formatPointsTick, formatSpendTick, getVisibleTickIndices, shouldShowTickLabel, valueTicks } from '../ticks';

const scaled = (series: LineSeries): LineSeries => ({ ...series, ticks: valueTicks(series.values) });

export default function SpendEarnHistoryChart({ history }: Pick<SpendInsights, 'history'>) {
  const dataPoints = sortBy(history, ({ month = '' }) => Date.parse(month) || 0);
  const labeled = getVisibleTickIndices(dataPoints.length);
  return (
    <LineChart
      accessibilityLabel="Spend and points by month"
      height={160}
      labels={dataPoints.map(({ month }) => (month ? formatCalendarDate(month, 'MMM') : ''))}
      isLabeled={(index) => shouldShowTickLabel(index, labeled)}
      series={[
        scaled({
          name: 'Spend',
          values: dataPoints.map(({ spend }) => spend),
          color: 'element/foreground/content/on-surface',
          format: formatSpendTick,
        }),
        scaled({
          name: 'Points earned',
          values: dataPoints.map(({ pointsEarned }) => pointsEarned),
          color: 'visual/accent/accent-primary',
          format: formatPointsTick,
          formatSpoken: formatNumber,
        }),
      ]}
    />
  );
}

export const SpendEarnHistoryChartSkeleton = () => <Skeleton height={290} borderRadius={16} />;
