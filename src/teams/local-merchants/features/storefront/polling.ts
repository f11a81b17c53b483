import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontOrderRecord } from '@core/features/storefront/types';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { timeService } from '@core/services/time/time-service';
import { useClock } from '@core/services/time/use-time';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  refreshAfterOrder,
  useGetOrderByIdQuery,
  useGetOrdersQuery,
  useLazyGetOrderByIdQuery,
  useLazyGetOrdersQuery,
} from './requests';
import { isActiveOrderStatus, isUnderWay } from './rules';

export interface PollingConfig {
  /** Milliseconds before the first poll. */
  initialInterval: number;
  maxInterval: number;
  /** By how much each wait is longer than the one before. */
  backoffMultiplier: number;
  /** Failures in a row after which polling gives up. */
  maxErrorRetries: number;
}

export interface PollingState {
  isPolling: boolean;
  errorCount: number;
}

interface PollingOptions<Data> {
  enabled: boolean;
  pollFn: () => Promise<Data>;
  /** Called after each poll; true starts again with the shortest wait. */
  shouldResetInterval?: (current: Data, previous: Data | undefined) => boolean;
  config: PollingConfig;
}

/**
 * Asks again and again, less and less often, while it is enabled, its screen mounted and the app in front. It begins
 * anew when the member returns and, once it has given up, with the connection.
 */
export function usePolling<Data>({ enabled, pollFn, shouldResetInterval, config }: PollingOptions<Data>) {
  const [run, setRun] = useState(0);
  const [isStopped, setIsStopped] = useState(false);
  const [errorCount, setErrorCount] = useState(0);
  const stop = useRef(() => {});
  const hasGivenUp = errorCount >= config.maxErrorRetries;
  const { isAppFocused } = useAppState();
  const isPolling = enabled && isAppFocused && !isStopped && !hasGivenUp;

  const poll = useEffectEvent(() => pollFn());
  const shouldReset = useEffectEvent((current: Data, previous: Data | undefined) =>
    Boolean(shouldResetInterval?.(current, previous)),
  );

  const { initialInterval, maxInterval, backoffMultiplier, maxErrorRetries } = config;
  useEffect(() => {
    if (!isPolling) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    let isOver = false;
    let previous: Data | undefined;
    let failures = 0;

    const wait = (interval: number) => {
      timer = setTimeout(async () => {
        let next = Math.min(interval * backoffMultiplier, maxInterval);
        try {
          const current = await poll();
          if (isOver) return;
          if (shouldReset(current, previous)) next = initialInterval;
          previous = current;
          failures = 0;
        } catch {
          if (isOver) return;
          failures += 1;
        }
        setErrorCount(failures);
        if (failures >= maxErrorRetries) return;
        wait(next);
      }, interval);
    };
    stop.current = () => {
      isOver = true;
      clearTimeout(timer);
    };
    wait(initialInterval);
    return () => stop.current();
  }, [isPolling, run, initialInterval, maxInterval, backoffMultiplier, maxErrorRetries]);

  useRetryFailed(hasGivenUp, () => setErrorCount(0));

  const pollingState: PollingState = { isPolling, errorCount };
  return {
    pollingState,
    restartPolling() {
      setErrorCount(0);
      setIsStopped(false);
      setRun((count) => count + 1);
    },
    cleanupPolling() {
      stop.current();
      setIsStopped(true);
    },
  };
}

export const ORDERS_POLLING: PollingConfig = {
  initialInterval: 5000,
  maxInterval: 30_000,
  backoffMultiplier: 1.5,
  maxErrorRetries: 5,
};

/** A canceled order gives back what it took. */
function useRefundRefresh(orders: StorefrontOrderRecord[] = []) {
  const dispatch = useAppDispatch();
  const canceledIds = orders.flatMap(({ id, status }) => (status === 'CANCELED' ? id : [])).join(' ');
  useEffect(() => {
    if (canceledIds) dispatch(refreshAfterOrder());
  }, [canceledIds, dispatch]);
}

/** Follows the newest order, and any other on its way, until it is delivered or canceled, while its screen is in front. */
export function useOrderStatusPolling() {
  const { data, isLoading } = useGetOrdersQuery(undefined, { refetchOnMountOrArgChange: true });
  const [fetchOrders] = useLazyGetOrdersQuery();
  const isFocused = useIsFocused();
  const recentOrder = data?.orders[0];
  const hasActiveOrder = recentOrder !== undefined && isActiveOrderStatus(recentOrder.status);
  const isAnyUnderWay = useClock(() => data?.orders.some((order) => isUnderWay(order, timeService.unixTimestamp)));
  useRefundRefresh(data?.orders);

  const polling = usePolling({
    enabled: isFocused && !isLoading && (hasActiveOrder || isAnyUnderWay === true),
    config: ORDERS_POLLING,
    async pollFn() {
      const result = await fetchOrders();
      if (result.error) throw new Error('Failed to fetch orders');
      if (!result.data?.orders) throw new Error('No orders returned from orders query');
      return result.data;
    },
  });

  return {
    recentOrder,
    isLoadingOrders: isLoading,
    hasOrders: recentOrder !== undefined,
    hasActiveOrder,
    ...polling,
    maxErrorRetries: ORDERS_POLLING.maxErrorRetries,
  };
}

export const ORDER_POLLING: PollingConfig = { ...ORDERS_POLLING, initialInterval: 1500 };

/** The order has just left the store, or its first estimate is here. */
export function isNewlyUnderWay(current: StorefrontOrderRecord, previous?: StorefrontOrderRecord): boolean {
  if (!previous) return false;
  const hasLeft = previous.status !== 'IN_DELIVERY' && current.status === 'IN_DELIVERY';
  return hasLeft || Boolean(!previous.deliveryEtaStart && current.deliveryEtaStart);
}

/** Follows one order until it is delivered or canceled, while its screen is in front. */
export function useOrderStatusByIdPolling({ orderId, skip = false }: { orderId: string; skip?: boolean }) {
  const query = useGetOrderByIdQuery({ orderId }, { skip: skip || !orderId, refetchOnMountOrArgChange: true });
  const [fetchOrder] = useLazyGetOrderByIdQuery();
  const isFocused = useIsFocused();
  const order = query.currentData;
  useRefundRefresh(order && [order]);

  const polling = usePolling({
    enabled:
      isFocused &&
      !query.isUninitialized &&
      !query.isLoading &&
      order !== undefined &&
      isActiveOrderStatus(order.status),
    config: ORDER_POLLING,
    shouldResetInterval: isNewlyUnderWay,
    async pollFn() {
      const { error, data } = await fetchOrder({ orderId });
      if (error) throw new Error('Failed to fetch order');
      if (!data?.id) throw new Error('No order returned from order query');
      return data;
    },
  });

  return {
    order,
    isLoadingOrder: query.isLoading,
    error: query.error,
    refetch: query.refetch,
    ...polling,
    maxErrorRetries: ORDER_POLLING.maxErrorRetries,
  };
}
