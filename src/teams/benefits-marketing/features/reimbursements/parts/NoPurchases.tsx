import { LoadingRows } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';
import type { ReactNode } from 'react';
import { usePharmacyState } from '../use-pharmacy-state';

interface Props {
  errorTitle: string;
  /** Says that there is nothing, once that is known. */
  children: ReactNode;
}

/** In place of a list of purchases that has none. */
export function NoPurchases({ errorTitle, children }: Props) {
  const { isLoading, hasFailed, error, isFetching, refetch } = usePharmacyState();
  if (isLoading) return <LoadingRows count={2} />;
  if (hasFailed) return <ErrorState title={errorTitle} onRetry={refetch} isRetrying={isFetching} error={error} />;
  return children;
}
