import { getApiHosts } from '@core/services/config/hosts';
import { doorKit } from '@platform/door-keys';
import { useEffect, useState, useSyncExternalStore } from 'react';

const RETRY_AFTER_MS = 15_000;

/** How many screens use the keys. The last one removes them, so none outlives a logout or a change of home. */
let users = 0;

async function start(token: string) {
  const { status, credentials } = doorKit.getState();
  const isHealthy =
    status === 'initialized' && credentials.length > 0 && credentials.every(({ errors }) => errors.length === 0);
  if (!getApiHosts().isProd && !isHealthy) await doorKit.deactivate(true);
  await doorKit.initialize(token);
}

function retainKeys() {
  users += 1;
  return () => {
    users -= 1;
    if (users === 0) doorKit.deactivate(true).catch(() => undefined);
  };
}

/** Starts the kit once the token is there. `keys` is undefined until it has started. */
export function useDoorKit(token?: string) {
  const kit = useSyncExternalStore(doorKit.subscribe, doorKit.getState);
  const [hasStarted, setHasStarted] = useState(false);
  const [hasRetried, setHasRetried] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(retainKeys, []);

  useEffect(() => {
    if (!token || kit.status !== 'inactive' || hasStarted) return;
    setHasStarted(true);
    start(token).catch(() => setHasFailed(true));
  }, [token, kit.status, hasStarted]);

  // Keys sometimes never reach the phone; one restart usually brings them.
  useEffect(() => {
    const isStuck =
      kit.credentials.length > 0 &&
      kit.credentials.every(({ errors }) => errors.some(({ type }) => type === 'awaitingLocalCredential'));
    if (!getApiHosts().isProd || kit.status !== 'initialized' || hasRetried || !isStuck) return;
    const timer = setTimeout(async () => {
      setHasRetried(true);
      await doorKit.deactivate(true).catch(() => undefined);
      setHasStarted(false);
    }, RETRY_AFTER_MS);
    return () => clearTimeout(timer);
  }, [kit, hasRetried]);

  return {
    keys: kit.status === 'initialized' ? kit.credentials : undefined,
    hasFailed,
    restart() {
      setHasFailed(false);
      setHasStarted(false);
    },
  };
}
