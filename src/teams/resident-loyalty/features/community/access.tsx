/*
 * Gives the community's screens a connected feeds client and the member's access, both through
 * React contexts. `FeedsClientProvider` requests access for the current home; once it holds a user
 * id and a token for that home, `ConnectedFeeds` connects with them and renders the children. A
 * rejected token goes the other way: the client's callback makes the provider ask again, and a new
 * token makes the inner component connect again. Both count their attempts in state, so that a
 * retry runs the effect again, and both ignore results that arrive after the effect's cleanup.
 */
import { requireAccessToken } from '@app/teams/platform/features/session/session-manager';
import { getCentrifugoUrl } from '@concierge/channel/protocol';
import type { CommunityPostAccess } from '@core/features/community/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectPropertyUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { Config } from '@core/services/config/build-config';
import { getApiHosts } from '@core/services/config/hosts';
import { isRefusal } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Page, PageFrame } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { connectFeedsClient } from '@platform/activity-feeds';
import type { CommunityFeedsClient, FeedsClientConfig } from '@platform/activity-feeds/types';
import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useGetCommunityPostAccessMutation } from './requests';

const REQUEST_TIMEOUT_MS = 5000;

const AccessContext = createContext<CommunityPostAccess | undefined>(undefined);
const ClientContext = createContext<CommunityFeedsClient | undefined>(undefined);

/** The member's access to their building's feed. Undefined outside a `FeedsClientProvider`. */
export const useFeedsAccess = () => use(AccessContext);

/** The connected client. Undefined outside a `FeedsClientProvider`. */
export const useFeedsClient = () => use(ClientContext);

export const LoadingState = () => (
  <Box flex={1} bg="element/background/surface">
    <PageFrame title="Community" isTransparent>
      <Box
        accessible
        role="progressbar"
        aria-label="Connecting to feed…"
        flex={1}
        alignItems="center"
        justifyContent="center"
        gap="between-lg"
      >
        <LoaderTripleDot size="large" color="element/foreground/content/on-surface" />
        <Secondary.Md>Connecting to feed…</Secondary.Md>
      </Box>
    </PageFrame>
  </Box>
);

interface FailureProps {
  onRetry: () => void;
  isRetrying: boolean;
  error: unknown;
}

/**
 * A refusal gets its own text, because a better connection wouldn't change the answer.
 */
export const FeedsAccessErrorState = ({ onRetry, isRetrying, error }: FailureProps) => (
  <Page title="Community">
    <ErrorState
      title="We couldn’t connect to your community"
      text={isRefusal(error) ? 'Your property may not offer one through Zelk.' : 'Check your connection and try again.'}
      onRetry={onRetry}
      isRetrying={isRetrying}
      error={error}
    />
  </Page>
);

export function feedsClientConfig({ userId, token }: CommunityPostAccess): FeedsClientConfig {
  // The key and the host come from the same answer, so both belong to one environment.
  // `requireAccessToken` is handed over uncalled, so the client can ask for a session token when
  // it needs one.
  const { apiHost, isStaging } = getApiHosts();
  return {
    apiKey: isStaging ? Config.STAGING_GETSTREAM_API_KEY : Config.PROD_GETSTREAM_API_KEY,
    user: { id: userId },
    token,
    timeoutMs: REQUEST_TIMEOUT_MS,
    localService: { apiHost, socketUrl: getCentrifugoUrl(apiHost), getSessionToken: requireAccessToken },
  };
}

interface ClientProps {
  access: CommunityPostAccess;
  /** Asks for new access, because the service no longer accepts this one. */
  onTokenRejected: () => void;
  children: ReactNode;
}

function ConnectedFeeds({ access, onTokenRejected, children }: ClientProps) {
  // The effect depends on these two values instead of the `access` object, so a new object with
  // the same values doesn't connect again.
  const { userId, token } = access;
  const [client, setClient] = useState<CommunityFeedsClient>();
  const [attempt, setAttempt] = useState(0);
  // Holds the number of the failed attempt instead of a flag: once a retry raises `attempt` from 0
  // to 1, the stored 0 no longer matches, and the error screen shows that it is retrying.
  const [failedAttempt, setFailedAttempt] = useState<number>();

  useEffect(() => {
    let isCurrent = true;
    let connected: CommunityFeedsClient | undefined;
    const config = feedsClientConfig({ userId, token });
    connectFeedsClient({ ...config, onTokenRejected: () => isCurrent && onTokenRejected() }).then(
      (next) => {
        // Connected too late: nothing else holds this client, so it has to be closed here.
        if (!isCurrent) return next.disconnect();
        connected = next;
        setClient(next);
        setFailedAttempt(undefined);
      },
      (error) => {
        if (!isCurrent) return;
        console.warn('Failed to connect to the community feed', error);
        setFailedAttempt(attempt);
      },
    );
    return () => {
      isCurrent = false;
      connected?.disconnect();
    };
  }, [userId, token, attempt]);

  // Can be true while an older client is still held. No error screen shows then, and the retry
  // below tries the connection again.
  const hasFailed = failedAttempt === attempt;
  useRetryFailed(hasFailed, () => setAttempt(attempt + 1));

  // With renewed access, the screens stay as they are until the new client takes over.
  if (client) return <ClientContext value={client}>{children}</ClientContext>;
  if (failedAttempt === undefined) return <LoadingState />;
  return <FeedsAccessErrorState onRetry={() => setAttempt(attempt + 1)} isRetrying={!hasFailed} error={undefined} />;
}

/** Gets the member's access to the feed of their current home, connects, and then shows the community's screens. */
export function FeedsClientProvider({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const propertyUuid = useSelector(selectPropertyUuid);
  const [requestAccess, { isLoading }] = useGetCommunityPostAccessMutation();
  // Kept with the home it was given for, so the very first render after a move can tell that it
  // doesn't apply, before any effect has run.
  const [held, setHeld] = useState<CommunityPostAccess & { propertyUuid: string }>();
  const [failure, setFailure] = useState<{ propertyUuid: string; error?: ZelkErrorDetails }>();
  const [attempt, setAttempt] = useState(0);
  // Counts from the latest value, because `ConnectedFeeds` keeps the function from the render in
  // which it connected. With `attempt + 1`, a second rejection could set the same number again and
  // request nothing.
  const askAgain = () => setAttempt((count) => count + 1);

  useEffect(() => {
    // Without a home nothing is requested, and the loading screen stays.
    if (!propertyUuid) return;
    let isCurrent = true;
    requestAccess(propertyUuid)
      .unwrap()
      .then(
        (access) => {
          if (!isCurrent) return;
          // An empty answer, or one without a user id or token, counts as a failure without an
          // error. Access held from before is kept.
          const { userId, token } = access ?? {};
          const hasAccess = userId && token;
          setFailure(hasAccess ? undefined : { propertyUuid });
          if (hasAccess) setHeld({ userId, token, propertyUuid });
        },
        (error: ZelkErrorDetails) => {
          if (!isCurrent) return;
          setFailure({ propertyUuid, error });
          // Only a 403 takes the feed away. After other failures, access held for this home keeps
          // the screens open, since `held` is checked before `failure` below.
          if (error.status !== 403) return;
          // The member has moved out, or switched homes on another device: the feed of the other one then takes over.
          setHeld(undefined);
          void dispatch(getCurrentUnitAndDetails());
        },
      );
    return () => {
      isCurrent = false;
    };
  }, [dispatch, propertyUuid, attempt, requestAccess]);

  // What the service refused stays refused.
  useRetryFailed(failure !== undefined && failure.error?.status !== 403, askAgain);

  // Another home's access opens nothing here.
  if (held && held.propertyUuid === propertyUuid) {
    // The `key` ties the connection's state to one home, so a client is never carried over to the
    // next.
    return (
      <AccessContext value={held}>
        <ConnectedFeeds key={propertyUuid} access={held} onTokenRejected={askAgain}>
          {children}
        </ConnectedFeeds>
      </AccessContext>
    );
  }
  if (failure && failure.propertyUuid === propertyUuid)
    return <FeedsAccessErrorState onRetry={askAgain} isRetrying={isLoading} error={failure.error} />;
  return <LoadingState />;
}
