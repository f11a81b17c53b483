import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { memberIdSelector } from '@core/features/user/selectors';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getPopupCountConfig, updatePopupCountConfig } from './requests';
import { popupCountSelector } from './state';
import type { PopupConfigName } from './types';

/** How often the member has seen a popup. */
export function usePopupCount(name: keyof typeof PopupConfigName) {
  const dispatch = useAppDispatch();
  const memberId = useSelector(memberIdSelector);
  const stored = useSelector((state: RootState) => popupCountSelector(state)[name]);
  const [status, setStatus] = useState<'loading' | 'failed' | 'counted' | 'uncounted'>('loading');

  useEffect(() => {
    if (!memberId) return;
    dispatch(getPopupCountConfig(memberId))
      .unwrap()
      .then(
        (counts) => setStatus(counts?.popupConfigs?.some((popup) => popup.name === name) ? 'counted' : 'uncounted'),
        // A member who has seen no popup yet may have no file.
        (failure: ZelkErrorDetails) => setStatus(failure.status === 404 ? 'uncounted' : 'failed'),
      );
  }, [dispatch, memberId, name]);

  // The slice outlives a logout, so a count that this member's file lacks is another member's.
  const popupCount = status === 'counted' ? (stored ?? 0) : 0;
  return {
    popupCount,
    isLoading: status === 'loading',
    isFetched: status === 'counted' || status === 'uncounted',
    async incrementPopupCount() {
      await dispatch(updatePopupCountConfig({ name, count: popupCount + 1 }));
      setStatus('counted');
    },
  };
}
