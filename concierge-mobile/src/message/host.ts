import { use } from 'react';
import { ConciergeCallbacksContext, type ConciergeLinking } from '../provider/callbacks';
import { DEFAULT_LINKING } from '../provider/host-contexts';

// Unlike the provider's accessors of the same names, these fill in what the host doesn't give.

export function useConciergeLinking(): ConciergeLinking {
  const linking = use(ConciergeCallbacksContext)?.linking;
  return {
    onLinkPress: linking?.onLinkPress ?? DEFAULT_LINKING.onLinkPress,
    openLink: linking?.openLink ?? DEFAULT_LINKING.openLink,
  };
}

const unchanged = (text: string) => text;

export function useConciergeMessageRendering() {
  return { transformMessageText: use(ConciergeCallbacksContext)?.messageRendering?.transformMessageText ?? unchanged };
}
