import type { ChecklistItem } from '@core/features/move-in-checklist/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useHomeOffering } from '../../parts/service-page';
import { useGetChecklistQuery } from './requests';
import { computeChecklistStats, sortChecklistItems } from './rules';

export function useChecklist() {
  const leaseId = useHomeOffering('MOVE_IN_CHECKLIST')?.leaseId;
  return useGetChecklistQuery(leaseId ?? '', { skip: !leaseId });
}

export function ChecklistProgressBar({ items, dueDate }: { items: ChecklistItem[]; dueDate: string }) {
  const { completedCount, totalCount, percentage } = computeChecklistStats(items);
  const due = formatDate(dueDate.includes('T') ? new Date(dueDate) : toLocalDay(dueDate), 'MMM D');
  return (
    <Box gap="between-sm" py="padding-xl">
      <ValueLine label={`${completedCount} of ${totalCount} required tasks done`} value={`Due ${due}`} />
      <ProgressBar progress={percentage / 100} accessibilityLabel="Checklist progress" />
    </Box>
  );
}

export function MoveInChecklistCard() {
  const { navigateTo } = useZelkNavigation();
  const { currentData: checklist, isLoading, isError } = useChecklist();
  if (isLoading) return <LoadingRowGroup />;
  if (!checklist?.items.length && !isError) return null;
  const next = sortChecklistItems(checklist?.items ?? []).find(({ completionTime }) => !completionTime);
  return (
    <RowGroup title="Move-in checklist">
      {checklist && <ChecklistProgressBar {...checklist} />}
      <LinkRow
        icon="check-circle-regular"
        title="View checklist"
        note={next && `Next: ${next.title}`}
        onPress={() => navigateTo('MoveInChecklist')}
      />
    </RowGroup>
  );
}
