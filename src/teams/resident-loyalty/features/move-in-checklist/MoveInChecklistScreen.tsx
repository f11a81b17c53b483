import type { MoveInChecklist } from '@core/features/move-in-checklist/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { type ComponentProps, useState } from 'react';
import { ServicePage, ServiceSheet, usePartnerHome } from '../../parts/service-page';
import { useHomeForm } from '../../parts/use-home-form';
import { BookingTask } from './BookingTask';
import { EMPTY_DRAFT, type FormDraft, FormTask } from './FormTask';
import {
  ChecklistItemRow,
  ChecklistProgressBar,
  MoveInChecklistCardSkeleton,
  useChecklist,
} from './MoveInChecklistCard';
import { PaymentItemContent } from './PaymentItemContent';
import { getItemStatus, sortChecklistItems } from './rules';

interface TaskProps extends Pick<ComponentProps<typeof FormTask>, 'item' | 'draft' | 'onChangeDraft'> {
  checklist: MoveInChecklist;
  onClose: () => void;
}

function TaskSheet({ checklist, item, onClose, ...form }: TaskProps) {
  const task = { leaseId: checklist.leaseId, checklistId: checklist.id, itemId: item.id };
  return (
    <ServiceSheet title={item.title} onClose={onClose}>
      {item.description && getItemStatus(item) === 'incomplete' && <Secondary.Md>{item.description}</Secondary.Md>}
      {item.type === 'SUBMIT_FORM' && <FormTask item={item} task={task} {...form} onDone={onClose} />}
      {item.type === 'EXPERIENCE_BOOKING' && <BookingTask item={item} task={task} onLeave={onClose} />}
      {item.type === 'PAYMENT' && <PaymentItemContent item={item} onLeave={onClose} />}
    </ServiceSheet>
  );
}

const NoTasks = () => (
  <EmptyState icon="check-circle-regular" title="No move-in tasks" text="You’re all settled in at this home." />
);

function Checklist({ firstItemId }: { firstItemId?: string }) {
  const query = useChecklist();
  const [shownId, setShownId] = useState(firstItemId);
  const [drafts, setDrafts] = useHomeForm<Record<string, FormDraft>>('move_in', {});
  const checklist = query.currentData;
  const shown = checklist?.items.find(({ id }) => id === shownId);
  return (
    <Page title="Move-in checklist" onRefresh={query.refetch}>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your checklist"
        loading={<MoveInChecklistCardSkeleton />}
        isEmpty={({ items }) => items.length === 0}
        empty={<NoTasks />}
      >
        {({ items, dueDate }) => (
          <>
            <ChecklistProgressBar items={items} dueDate={dueDate} />
            <RowGroup>
              {sortChecklistItems(items).map((item) => (
                <ChecklistItemRow key={item.id} item={item} onPress={() => setShownId(item.id)} />
              ))}
            </RowGroup>
          </>
        )}
      </QueryView>
      {checklist && shown && (
        <TaskSheet
          checklist={checklist}
          item={shown}
          draft={drafts[shown.id] ?? EMPTY_DRAFT}
          onChangeDraft={(change) => setDrafts((all) => ({ ...all, [shown.id]: change(all[shown.id] ?? EMPTY_DRAFT) }))}
          onClose={() => setShownId(undefined)}
        />
      )}
    </Page>
  );
}

/** The checklist belongs to the lease: without one on record, there is nothing to load. */
function ChecklistOfLease({ firstItemId }: { firstItemId?: string }) {
  if (usePartnerHome()?.leaseId) return <Checklist firstItemId={firstItemId} />;
  return (
    <Page title="Move-in checklist">
      <NoTasks />
    </Page>
  );
}

export default function MoveInChecklistScreen({ route }: ScreenProps<'MoveInChecklist'>) {
  return (
    <ServicePage>
      <ChecklistOfLease firstItemId={route.params?.itemId} />
    </ServicePage>
  );
}
