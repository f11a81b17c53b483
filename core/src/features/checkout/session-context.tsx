import { type HousingCopy, layOver, readPath } from '@core/services/content/housing-copy';
import { GET_JSON_DATA_ITEM_QUERY } from '@core/services/content/queries/json-data-item';
import { useContentQuery } from '@core/services/content/use-content-query';
import { createContext, type ReactNode, useContext, useState } from 'react';

type CheckoutCopy = HousingCopy;

const VARIABLES = { contentId: 'checkout-copy' };

/** The checkout's texts, as the content team has them. */
export function useCheckoutCopy(): CheckoutCopy {
  const { data, loading, error, refetch } = useContentQuery(GET_JSON_DATA_ITEM_QUERY, { variables: VARIABLES });
  const content = data?.jsonDataItem?.data ?? undefined;
  return { isLoading: loading, error, refetch, content, get: (path) => readPath(content, path) };
}

interface CheckoutSessionContextValue {
  copy: CheckoutCopy;
  markPendingWalletRefresh: () => void;
  consumePendingWalletRefresh: () => boolean;
}

export const CheckoutSessionContext = createContext<CheckoutSessionContextValue | undefined>(undefined);

/** Remembers that the member has left to add a payment method; whoever asks on their return is told once. */
function createRefreshMark() {
  let isMarked = false;
  return {
    markPendingWalletRefresh: () => {
      isMarked = true;
    },
    consumePendingWalletRefresh: () => {
      const wasMarked = isMarked;
      isMarked = false;
      return wasMarked;
    },
  };
}

export function CheckoutSessionProvider({ children }: { children?: ReactNode }) {
  const copy = useCheckoutCopy();
  const [refreshMark] = useState(createRefreshMark);
  return <CheckoutSessionContext value={{ copy, ...refreshMark }}>{children}</CheckoutSessionContext>;
}

// Parts of a session also stand alone, with their own texts.
export const useCheckoutSessionCopy = () => useContext(CheckoutSessionContext)?.copy;
export const useMarkPendingWalletRefresh = () => useContext(CheckoutSessionContext)?.markPendingWalletRefresh;
export const useConsumePendingWalletRefresh = () => useContext(CheckoutSessionContext)?.consumePendingWalletRefresh;

/** A part's own texts with those of the content team laid over them. */
export const useCheckoutCopyFor = <Copy extends object>(path: string, defaults: Copy): Copy =>
  layOver(defaults, useCheckoutSessionCopy()?.get(path));
