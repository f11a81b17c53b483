import { getRentReportingRecords } from '@core/features/account/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect, useEffectEvent, useState } from 'react';

/** Read when the screen opens; absent until it is known, and when it can't be. */
function useRead<Fact>(read: () => Promise<Fact>): Fact | undefined {
  const [fact, setFact] = useState<Fact>();
  const start = useEffectEvent(() => read().then(setFact, () => undefined));
  useEffect(() => {
    void start();
  }, []);
  return fact;
}

/** Whether the member's rent payments are reported to the credit bureaus. */
export function useIsRentReported(): boolean {
  const dispatch = useAppDispatch();
  const reporting = useRead(() => dispatch(getRentReportingRecords()).unwrap());
  return reporting?.isEnrolled === true;
}
