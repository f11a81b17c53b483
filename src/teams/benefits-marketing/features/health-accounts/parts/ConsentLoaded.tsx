import { useGetAutoClaimSubmissionConsentQuery } from '@core/features/pharmacy/requests';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow } from '@kit/screen/rows';
import type { ReactNode } from 'react';

interface Props {
  title: string;
  /** Says whether automatic claims are on, and switches them. */
  children: ReactNode;
}

/** Claims with a fee go on while nobody can say whether they are on, so a retry takes the place of "Off". */
export function ConsentLoaded({ title, children }: Props) {
  const { currentData, isLoading, isError, isFetching, refetch } = useGetAutoClaimSubmissionConsentQuery();
  if (isLoading) return <LoadingRows count={1} />;
  if (currentData || !isError) return children;
  return (
    <ItemRow
      title={title}
      note="We couldn’t check whether this is on."
      trailing={<RetryButton size="small" color="secondary" isLoading={isFetching} onRetry={refetch} />}
    />
  );
}
