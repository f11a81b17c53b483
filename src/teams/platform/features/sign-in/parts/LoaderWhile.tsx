import { useEffect } from 'react';
import { useGlobalLoader } from './GlobalLoader';

/** Shows the loading layer around it for as long as something runs. */
export function LoaderWhile({ isBusy }: { isBusy: boolean }) {
  const { showLoader, hideLoader } = useGlobalLoader();
  useEffect(() => {
    if (!isBusy) return;
    showLoader();
    return hideLoader;
  }, [isBusy, showLoader, hideLoader]);
  return null;
}
