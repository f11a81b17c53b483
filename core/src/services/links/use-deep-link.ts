import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

/** A parameter that the link to this screen carried. */
export function useDeepLinkParam(name: string): string | undefined {
  const params = useRoute().params as Record<string, unknown> | undefined;
  const value = params?.[name];
  return typeof value === 'string' ? value : undefined;
}

/** Runs an action once for each link that asks for it, as soon as the screen is ready. */
export function useDeepLinkAutoOpen(isRequested: boolean, isReady: boolean, action: () => void): void {
  const hasOpened = useRef(false);
  const open = useEffectEvent(action);
  useEffect(() => {
    if (!isRequested) hasOpened.current = false;
    if (!isRequested || !isReady || hasOpened.current) return;
    hasOpened.current = true;
    open();
  }, [isRequested, isReady]);
}
