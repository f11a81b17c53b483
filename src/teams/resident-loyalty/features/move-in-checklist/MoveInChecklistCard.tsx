import { parseLeaseDate } from '@core/features/leases/rules';
import type { ChecklistItem, MoveInChecklist } from '@core/features/move-in-checklist/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { usePartnerHome } from '../../parts/service-page';
import { useGetChecklistQuery } from './requests';
import {
  computeChecklistStats,
  describeTimeLeft,
  getItemStatus,
  isItemCompletedForStats,
  isMoveInOver,
  orderForCard,
} from './rules';

/** Read again whenever the screen or the app comes back into view, since a payment or an approval completes a task elsewhere. */
export function useChecklist() {
  const leaseId = usePartnerHome()?.leaseId;
  const isFocused = useIsFocused();
  const query = useGetChecklistQuery(leaseId ?? '', { skip: !leaseId });
  const whenInView = { skip: !leaseId || !isFocused, refetchOnMountOrArgChange: true, refetchOnFocus: true };
  useGetChecklistQuery(leaseId ?? '', whenInView);
  return query;
}

export const DueDateThumbnail = ({ dueDate }: { dueDate: string }) => (
  <Box bg="element/background/container" radius="radius-md" p="padding-sm" style={styles.due}>
    <Label.Xs color={SECONDARY_COLOR}>Due date</Label.Xs>
    <Strong.Xxs>{formatDate(parseLeaseDate(dueDate), 'MMM D')}</Strong.Xxs>
  </Box>
);

export function ChecklistProgressBar({ items, dueDate }: Pick<MoveInChecklist, 'items' | 'dueDate'>) {
  const { completedCount, totalCount, percentage } = computeChecklistStats(items);
  const left = useClock(() => describeTimeLeft(dueDate));
  const { minWidth } = useTextColumn();
  return (
    <Box gap="between-md" py="padding-xl" style={styles.row}>
      <DueDateThumbnail dueDate={dueDate} />
      <Box flex={1} gap="between-xs" style={{ minWidth }}>
        <Strong.Xxs>
          {totalCount > 0 ? `${completedCount} of ${totalCount} required tasks done` : 'No required tasks'}
        </Strong.Xxs>
        <ProgressBar progress={percentage / 100} accessibilityLabel="Checklist progress" />
        <Secondary.Xs>{completedCount === totalCount ? 'You’re ready to move in' : left}</Secondary.Xs>
      </Box>
    </Box>
  );
}

function stateOf(item: ChecklistItem) {
  if (getItemStatus(item) === 'incomplete')
    return { icon: 'circle-regular', color: SECONDARY_COLOR, note: item.required ? 'Required' : 'Optional' } as const;
  if (isItemCompletedForStats(item))
    return { icon: 'check-circle-fill', color: 'validation/foreground/content/success', note: 'Done' } as const;
  if (item.approvalStatus?.toUpperCase() === 'REJECTED')
    return { icon: 'warning-circle-regular', color: 'validation/foreground/content/error', note: 'Rejected' } as const;
  return { icon: 'clock-regular', color: 'validation/foreground/content/warning', note: 'Pending approval' } as const;
}

export function ChecklistItemRow({ item, onPress }: { item: ChecklistItem; onPress: () => void }) {
  const { icon, color, note } = stateOf(item);
  return (
    <LinkRow
      leading={<Icon token={icon} color={color} size="content-md" />}
      title={item.title}
      note={note}
      onPress={onPress}
    />
  );
}

export function SkeletonItemRow() {
  const flat = useZelkTheme().newTheme.color['element/background/container-high'];
  const shimmer = { colors: [flat, flat], duration: 1500, enableTranslate: false };
  return (
    <Box gap="between-md" style={styles.row}>
      <Skeleton {...shimmer} width={24} height={24} borderRadius={12} />
      <Box flex={1} gap="between-2xs">
        <Skeleton {...shimmer} width="70%" height={20} />
        <Skeleton {...shimmer} width="40%" height={16} />
      </Box>
      <Skeleton {...shimmer} width={16} height={16} />
    </Box>
  );
}

export const MoveInChecklistCardSkeleton = () => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <LoadingState>
      <SkeletonItemRow />
      <SkeletonItemRow />
    </LoadingState>
  </Card>
);

export function ChecklistWelcomeCard({ checklist, onPress }: { checklist: MoveInChecklist; onPress: () => void }) {
  const propertyName = usePartnerHome()?.propertyName;
  const { minWidth } = useTextColumn();
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-md">
        <Box gap="between-md" style={styles.row}>
          <Box flex={1} gap="between-2xs" style={{ minWidth }}>
            <Heading.Sm>Welcome to {propertyName ?? 'your new home'}</Heading.Sm>
            <Secondary.Sm>A few quick steps and you’re ready to move in.</Secondary.Sm>
          </Box>
          <DueDateThumbnail dueDate={checklist.dueDate} />
        </Box>
        <Button behavior="fill" content="Start your checklist" onPress={onPress} />
      </Box>
    </Card>
  );
}

export function MoveInChecklistCard() {
  const { navigateTo } = useZelkNavigation();
  const { currentData: checklist, isLoading, isError, error, isFetching, refetch } = useChecklist();
  // Whoever has moved in long ago isn't told that they are ready to.
  const isOver = useClock(() => checklist !== undefined && isMoveInOver(checklist));
  if (isLoading) return <MoveInChecklistCardSkeleton />;
  if (isError && !checklist)
    return (
      <ErrorState title="We couldn’t load your checklist" onRetry={refetch} isRetrying={isFetching} error={error} />
    );
  if (!checklist?.items.length || isOver) return null;
  if (checklist.items.every((item) => getItemStatus(item) === 'incomplete'))
    return <ChecklistWelcomeCard checklist={checklist} onPress={() => navigateTo('MoveInChecklist')} />;
  return (
    <RowGroup title="Move-in checklist">
      <ChecklistProgressBar items={checklist.items} dueDate={checklist.dueDate} />
      {orderForCard(checklist.items).map((item) => (
        <ChecklistItemRow
          key={item.id}
          item={item}
          onPress={() => navigateTo('MoveInChecklist', { itemId: item.id })}
        />
      ))}
    </RowGroup>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  due: { minWidth: 64, minHeight: 64, alignItems: 'center', justifyContent: 'center' },
});
