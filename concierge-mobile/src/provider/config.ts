import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { selectConfig, setConciergeConfig } from '../state';
import type { ConciergeConfig } from '../types';

export function useConciergeConfig(): ConciergeConfig | null;
export function useConciergeConfig<Value>(select: (config: ConciergeConfig | null) => Value): Value;
export function useConciergeConfig(select = (config: ConciergeConfig | null): unknown => config) {
  return useSelector((state: RootState) => select(selectConfig(state)));
}

export const useIsConciergeConfigured = () => useConciergeConfig(Boolean);

/** Keeps the host's configuration in the slice, which a reset empties. Pass null while signed out. */
export function useStoreConciergeConfig(config: ConciergeConfig | null): void {
  const dispatch = useAppDispatch();
  const isConfigured = useIsConciergeConfigured();
  useEffect(() => {
    if (!config) return;
    dispatch((_, getState) => {
      if (JSON.stringify(selectConfig(getState())) !== JSON.stringify(config)) dispatch(setConciergeConfig(config));
    });
  }, [dispatch, config, isConfigured]);
}
