import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { isStuck, useOpenSettlements } from '@core/services/submission/open-settlements';
import { MINUTE_MS } from '@core/services/time/durations';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useEffect, useEffectEvent, useState } from 'react';
import { sendSettlement } from './settlements';

const FIRST_WAIT_MS = 5000;

/** Keeps sending each split rent that the service hasn't taken yet, less and less often; after a day once at each start. */
export default function SettlementSender() {
  const open = useOpenSettlements();
  const { isAppFocused } = useAppState();
  const [tries, setTries] = useState(0);

  const send = useEffectEvent(async () => {
    // One that is refused must not hold up the others.
    await Promise.allSettled(open.filter((settlement) => tries === 0 || !isStuck(settlement)).map(sendSettlement));
    setTries(tries + 1);
  });
  useEffect(() => {
    if (!isAppFocused) return;
    const timer = setTimeout(() => void send(), Math.min(FIRST_WAIT_MS * (tries + 1), MINUTE_MS));
    return () => clearTimeout(timer);
  }, [isAppFocused, tries]);
  useRetryFailed(tries > 0, () => void send());
  return null;
}
