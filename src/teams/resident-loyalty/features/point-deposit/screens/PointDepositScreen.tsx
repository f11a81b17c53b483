import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatPoints } from '@core/services/format/amounts';
import { formatDate } from '@core/services/time/date-pattern';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { AmountRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { useDepositLookUp, useEscrowAccounts, useSplitForm } from '../hooks';
import { PointSplitCta } from '../parts/PointSplitCta';
import { SplitRecipients, SplitTypeControl } from '../parts/split-fields';
import { formatShare } from '../rules';
import { selectActiveSplitType, setActiveSplitType, setCurrentForm } from '../state';
import type { EscrowPointAccount } from '../types';

const TITLE = 'Deposit points';

export default function PointDepositScreen() {
  const { claimablePointAccounts: buckets, loading, error, failure, refetch } = useEscrowAccounts();
  const [chosenId, setChosenId] = useState<string>();
  const submission = useDepositLookUp();
  const bucket = buckets.find(({ id }) => id === chosenId) ?? buckets[0];
  const notice = (
    <OpenAttemptNotice submission={submission} noun="deposit" advice="Check your activity before you deposit again." />
  );

  if (!bucket) {
    return (
      <Page title={TITLE}>
        {notice}
        <QueryView
          query={{ currentData: loading ? undefined : buckets, isError: error, error: failure, refetch }}
          errorTitle="We couldn’t load your points"
          empty={
            <EmptyState
              icon="buildings-regular"
              title="No points to deposit"
              text="When your property awards you points, they’ll show up here."
            />
          }
        />
      </Page>
    );
  }
  return (
    <Split bucket={bucket}>
      {notice}
      {buckets.length > 1 && (
        <Box alignItems="center">
          <ChipMenu
            content={bucket.residenceName}
            accessibilityHint="Choose a home"
            menuData={buckets.map(({ id, residenceName }) => ({ id, label: residenceName, variant: 'select-check' }))}
            selectedIds={[bucket.id]}
            onMenuSelect={(id) => setChosenId(String(id))}
          />
        </Box>
      )}
    </Split>
  );
}

function Split({ bucket, children }: { bucket: EscrowPointAccount; children: ReactNode }) {
  const dispatch = useAppDispatch();
  const query = useSplitForm(bucket);
  const type = useSelector(selectActiveSplitType);
  return (
    <Page title={TITLE} footer={query.currentData && <PointSplitCta accountId={bucket.id} form={query.currentData} />}>
      {children}
      <ReviewTotal label={`Points for ${bucket.residenceName}`} amount={formatPoints(bucket.availablePoints)} />
      <QueryView query={query} errorTitle="We couldn’t load the residents on your lease">
        {(form) => (
          <>
            {/* Whoever lives alone gets it all. They may have divided another home's points by hand before. */}
            {(form.recipients.length > 1 || type === 'manual-split') && (
              <>
                <Secondary.Sm style={styles.centered}>
                  Your property awarded these points to everyone on your lease. Choose how to divide them.
                </Secondary.Sm>
                <SplitTypeControl type={type} onChange={(next) => dispatch(setActiveSplitType(next))} />
              </>
            )}
            <SplitRecipients
              form={form}
              type={type}
              ownResidentIds={bucket.usersResidentIds}
              onChange={(next) => dispatch(setCurrentForm(next))}
            />
          </>
        )}
      </QueryView>
      <RowGroup title="Where they came from">
        {bucket.transactions.map(({ id, description, points, createdAt }) => (
          <AmountRow
            key={id}
            title={description}
            note={formatDate(new Date(createdAt), 'MMM D, YYYY')}
            amount={`+${formatShare(points)}`}
          />
        ))}
      </RowGroup>
    </Page>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
