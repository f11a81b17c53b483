import { useAppDispatch } from '@core/features/store/hooks';
import { useConciergeNavigation } from '../provider/host-contexts';
import { clearPendingConciergeOpen, setPendingConciergeOpenParams } from '../state';
import type { ConciergeOpenParams } from '../types';

/** A plain opening drops whatever an earlier one left waiting. */
export function toOpenAction({ source, ...fields }: ConciergeOpenParams = {}) {
  const params = Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));
  if (source !== undefined) return setPendingConciergeOpenParams({ params, source });
  return Object.keys(params).length > 0 ? setPendingConciergeOpenParams({ params }) : clearPendingConciergeOpen();
}

/** Opens the chat from any screen. The parameters go through the store, so a link from outside can't supply them. */
export function useOpenConcierge() {
  const dispatch = useAppDispatch();
  const { openConcierge } = useConciergeNavigation();
  return (params?: ConciergeOpenParams) => {
    dispatch(toOpenAction(params));
    openConcierge();
  };
}
