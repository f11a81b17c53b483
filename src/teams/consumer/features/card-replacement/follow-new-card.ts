import type { ScreenNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions } from '@react-navigation/native';

/** The pages on the stack were opened for the old card, which the service may no longer know. */
export function followNewCard(navigation: ScreenNavigation, oldId: string, cardId: string) {
  for (const { name, key, params } of navigation.getState().routes) {
    const opened = params as { cardId?: string } | undefined;
    // The replacement's own page still shows what became of the old card.
    if (name !== 'ReplaceCardScreen' && opened?.cardId === oldId)
      navigation.dispatch({ ...CommonActions.setParams({ cardId }), source: key });
  }
}
