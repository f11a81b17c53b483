import { use } from 'react';
import { ConciergeCallbacksContext, type ConciergeLinking } from '../provider/callbacks';
import { DEFAULT_LINKING } from '../provider/host-contexts';

// Unlike the provider's accessors of the same names, these fill in what the host doesn't give.

export function useConciergeLinking(): Required<ConciergeLinking> {
  const linking = use(ConciergeCallbacksContext)?.linking;
  const onLinkPress = linking?.onLinkPress ?? DEFAULT_LINKING.onLinkPress;
  return {
    onLinkPress,
    onCardPress: linking?.onCardPress ?? onLinkPress,
    openLink: linking?.openLink ?? DEFAULT_LINKING.openLink,
  };
}

const unchanged = (text: string) => text;

export function useConciergeMessageRendering() {
  return { transformMessageText: use(ConciergeCallbacksContext)?.messageRendering?.transformMessageText ?? unchanged };
}
