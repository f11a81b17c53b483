import { usePaymentRefresh } from '@app/shared/wallet/use-card-choice';
import { getCheckoutErrorMessage, isUnexpectedCheckoutError } from '@core/features/checkout/errors';
import { checkoutApi } from '@core/features/checkout/requests';
import { withBound } from '@core/features/checkout/rules';
import type { BoundValues, CheckoutSession, ComponentConfig, SessionData } from '@core/features/checkout/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import type { ThunkAction, UnknownAction } from '@reduxjs/toolkit';
import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  useContext,
  useId,
  useRef,
  useState,
} from 'react';
import { useStore } from 'react-redux';

/** What a change is made against. */
interface ChangeKey {
  sessionId: string;
  version: number;
}

interface Sent {
  unwrap: () => Promise<unknown>;
  reset: () => void;
}

/** The request for a change: `(key) => patchCheckoutSessionPoints.initiate({ ...key, … })`. */
// biome-ignore lint/suspicious/noExplicitAny: the query library itself leaves the state open here.
type Patch = (key: ChangeKey) => ThunkAction<Sent, any, any, UnknownAction>;

interface Preview {
  config: ComponentConfig;
  values: BoundValues;
}

/** How the order stands once the changes on their way have ended. */
type Settled =
  | { kind: 'as-seen'; data: SessionData }
  /** A change was refused, or made unseen: this is not the order that the member last saw. */
  | { kind: 'changed' }
  /** It was paid, canceled or has expired. */
  | { kind: 'ended' }
  /** The session could not be read. */
  | { kind: 'unknown' };

interface OpenSession {
  session: CheckoutSession;
  /** As the service will have it once it has taken the changes that are on their way. */
  data: SessionData;
  /** Shows the values at once and takes them back when the service refuses. Fails if the change wasn't made. */
  change: (preview: Preview, patch: Patch) => Promise<void>;
  /**
   * What a press agrees to: the order's version once it has taken the pending changes. Nothing if one is refused, which
   * leaves an order that nobody has seen.
   */
  getSeenVersion: () => Promise<number | undefined>;
  /**
   * Reads the session again, which the merchant or another window may have changed since. Give it the version of the
   * press: anything that reads the session meanwhile makes the changed one look familiar.
   */
  whenSettled: (seen?: Promise<number | undefined>) => Promise<Settled>;
  /** Why the latest changes were refused, by the part that made them. */
  refusals: Refusals;
  setRefusals: Dispatch<SetStateAction<Refusals>>;
}

type Refusals = Readonly<Record<string, string>>;

const SETTLED = Promise.resolve(true);

const OpenSessionContext = createContext<OpenSession | undefined>(undefined);

export function useOpenSession(): OpenSession {
  const open = useContext(OpenSessionContext);
  if (!open) throw new Error('useOpenSession must be used within an OpenSessionProvider');
  return open;
}

export function OpenSessionProvider({ session, children }: { session: CheckoutSession; children?: ReactNode }) {
  const dispatch = useAppDispatch();
  const refreshPayment = usePaymentRefresh();
  const store = useStore<RootState>();
  const [previews, setPreviews] = useState<Preview[]>([]);
  const [refusals, setRefusals] = useState<Refusals>({});
  /** Changes go one after the other, each against the version that the one before has left. */
  const underWay = useRef(SETTLED);
  /** What a change has left was not told: its answer was lost, or is no session. */
  const isUnseen = useRef(false);
  const { id: sessionId } = session;

  const data = previews.reduce((shown, { config, values }) => withBound(shown, config.bondTo, values), session.data);

  function readSession() {
    const { data: current } = checkoutApi.endpoints.getCheckoutSession.select({ sessionId })(store.getState());
    return current ?? session;
  }

  async function look() {
    const { error } = await dispatch(
      checkoutApi.endpoints.getCheckoutSession.initiate({ sessionId }, { forceRefetch: true, subscribe: false }),
    );
    if (!error) isUnseen.current = false;
    return !error;
  }

  const getSeenVersion = async () => ((await underWay.current) ? readSession().version : undefined);

  async function whenSettled(seen = getSeenVersion()): Promise<Settled> {
    const version = await seen;
    if (!(await look())) return { kind: 'unknown' };
    const settled = readSession();
    if (settled.status !== 'OPEN') return { kind: 'ended' };
    if (settled.version === version) return { kind: 'as-seen', data: settled.data };
    refreshPayment();
    return { kind: 'changed' };
  }

  async function change(preview: Preview, patch: Patch) {
    setPreviews((shown) => [...shown, preview]);
    const before = underWay.current;
    const own = before.then(async () => {
      if (isUnseen.current) await look();
      const { version } = readSession();
      const sent = dispatch(patch({ sessionId, version }));
      try {
        isUnseen.current = !(await sent.unwrap());
        if (isUnseen.current) await look();
      } catch (failure) {
        refreshPayment();
        if (isUnexpectedCheckoutError(failure)) {
          isUnseen.current = true;
          // Only the answer may have been lost.
          const isMade = (await look()) && readSession().version > version;
          if (isMade) return;
        }
        throw failure;
      } finally {
        sent.reset();
      }
    });
    const outcome = Promise.all([before, own]).then(
      ([isTaken]) => isTaken,
      () => false,
    );
    underWay.current = outcome;
    try {
      await own;
    } finally {
      if (underWay.current === outcome) underWay.current = SETTLED;
      setPreviews((shown) => shown.filter((other) => other !== preview));
    }
  }

  const open = { session, data, change, getSeenVersion, whenSettled, refusals, setRefusals };
  return <OpenSessionContext value={open}>{children}</OpenSessionContext>;
}

/**
 * A change of one part of the session, with what is said when it is refused. The next change of any part takes that back: it
 * may have put right what was wrong, as another card does for Zelk Cash.
 */
export function useChange(errorBody: string) {
  const part = useId();
  const { change, refusals, setRefusals } = useOpenSession();

  return {
    error: refusals[part],
    /** Resolves to the message when the service has refused. */
    async attempt(preview: Preview, patch: Patch): Promise<string | undefined> {
      setRefusals({});
      try {
        await change(preview, patch);
        return undefined;
      } catch (failure) {
        const message = getCheckoutErrorMessage(failure, errorBody);
        setRefusals((others) => ({ ...others, [part]: message }));
        return message;
      }
    },
  };
}
