import { getVisits } from '@core/features/dining/requests';
import type { DiningVisit } from '@core/features/dining/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useRef } from 'react';
import { BenefitsCarousel } from './BenefitsCarousel';
import { TableMatchSheet } from './TableMatchSheet';

/** For a visit whose table the restaurant hasn't told us. */
export function ConnectTable({ visit }: { visit: DiningVisit }) {
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  return (
    <Page
      title={visit.merchantName}
      footer={
        <Button content="Enter your table number" size="large" behavior="fill" onPress={() => sheet.current?.open()} />
      }
    >
      <EmptyState
        icon="fork-knife-regular"
        title="Which table are you at?"
        text="Tell us your table number to see your check and pay it here."
      />
      <BenefitsCarousel />
      <TableMatchSheet sheet={sheet} visit={visit} onClose={() => void dispatch(getVisits())} />
    </Page>
  );
}
