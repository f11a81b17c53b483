import { useAppDispatch } from '@core/features/store/hooks';
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { applyConciergeUrlChannel } from '../state';

export type ConciergeRouteParams = Partial<Record<'ctx' | 'source' | 'conversationId', unknown>>;

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

export function readRouteParams(params: ConciergeRouteParams = {}) {
  const conversationId = textOf(params.conversationId)?.match(UUID)?.[0];
  return { ctx: textOf(params.ctx), source: textOf(params.source), conversationId };
}

/** Hands a link's parameters to the chat and clears them, so that one link is applied once. */
export function useConciergeRouteParams(params: ConciergeRouteParams | undefined): void {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { ctx, source, conversationId } = readRouteParams(params);
  useEffect(() => {
    if ((ctx ?? source ?? conversationId) === undefined) return;
    dispatch(applyConciergeUrlChannel({ ctx, conversationId, source }));
    navigation.setParams({ ctx: undefined, source: undefined, conversationId: undefined } as never);
  }, [ctx, source, conversationId, dispatch, navigation]);
}
