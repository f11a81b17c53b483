import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useLoad } from '@core/features/store/use-load';
import { memberIdSelector } from '@core/features/user/selectors';
import { isNotFound } from '@core/services/errors/error-checks';
import { useState } from 'react';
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

  async function load(id: string) {
    const result = await dispatch(getPopupCountConfig(id));
    if (getPopupCountConfig.fulfilled.match(result)) {
      const isCounted = result.payload?.popupConfigs?.some((popup) => popup.name === name);
      setStatus(isCounted ? 'counted' : 'uncounted');
    } else {
      // A member who has seen no popup yet may have no file.
      setStatus(isNotFound(result.payload) ? 'uncounted' : 'failed');
    }
    return result;
  }
  useLoad(memberId || undefined, () => load(memberId ?? ''));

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
