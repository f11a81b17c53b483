import { isHomeTab } from '@core/services/navigation/route-names';
import type { ScreenNavigation } from '@core/services/navigation/use-zelk-navigation';
import { type NavigationAction, useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

/** A home tab closes what lay over the tabs. */
function leadsToHomeTab({ type, payload }: NavigationAction): boolean {
  const name = (payload as { name?: string } | undefined)?.name;
  return type === 'NAVIGATE' && (name === 'HomeTabs' || isHomeTab(name));
}

/**
 * Calls `keep` when the member goes back from a step, perhaps to correct an earlier one, or follows a notification from it
 * to a home tab, so that what they typed is there again when they return. Forms that close for another reason, such as
 * another home, keep nothing.
 */
export function useKeptDraft(keep?: () => void) {
  const navigation = useNavigation<ScreenNavigation>();
  // As last drawn: a screen of several steps has left by the time that this hears of it.
  const isFocused = useIsFocused();
  useEffect(
    () =>
      keep &&
      navigation.addListener('beforeRemove', ({ data: { action } }) => {
        const isLedAway = isFocused && leadsToHomeTab(action);
        if (isLedAway || action.type === 'GO_BACK' || action.type === 'POP') keep();
      }),
  );
}
