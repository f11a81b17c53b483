import { Redirect } from '@app/navigation/Redirect';
import { useAuth } from '@core/features/auth/selectors';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import type { ReactNode } from 'react';
import { useIsAmbrel } from '../use-membership';

/** Shows its content to members of the circle and leads everyone else to the way in. */
export function MembersGate({ loading, children }: { loading: ReactNode; children: ReactNode }) {
  const { isAuthenticated } = useAuth();
  const { isStillAmbrel, isReady, isFetching, hasError, error, refetch } = useIsAmbrel({ isAuthenticated });
  if (isStillAmbrel) return children;
  if (hasError) {
    return (
      <Page>
        <ErrorState title="We couldn’t open Ambrel" onRetry={refetch} isRetrying={isFetching} error={error} />
      </Page>
    );
  }
  // An earlier answer may predate the approval.
  return isReady && !isFetching ? <Redirect to="AmbrelEntryFlow" /> : loading;
}
