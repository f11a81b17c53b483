import type { CheckoutSession } from '@core/features/checkout/types';

export interface RouteTarget {
  name: string;
  params?: Record<string, unknown>;
}

export interface CheckoutSessionParams {
  sessionId: string;
  /** Comes with the link of an order that a guest pays. */
  clientSecret?: string;
  /** Where closing the screen leads; back when absent. */
  closeRoute?: RouteTarget;
  /** Where closing leads once the session has expired or was canceled. */
  sessionEndedRoute?: RouteTarget;
}

/** Where closing the screen leads; nothing means back. */
export function closeTargetOf(
  session: Pick<CheckoutSession, 'id' | 'status'> | undefined,
  { sessionId: routeSessionId, closeRoute, sessionEndedRoute }: Partial<CheckoutSessionParams>,
): RouteTarget | undefined {
  const hasEnded = session?.status === 'EXPIRED' || session?.status === 'CANCELLED';
  const target = (hasEnded && sessionEndedRoute) || closeRoute;
  if (!target) return undefined;
  const sessionId = session?.id || routeSessionId;
  return { name: target.name, params: { ...target.params, ...(sessionId ? { sessionId } : {}) } };
}
