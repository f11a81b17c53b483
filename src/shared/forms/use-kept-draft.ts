import type { ScreenNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

/**
 * Calls `keep` when the member goes back from a step, perhaps to correct an earlier one, so that what they typed is
 * there again when they return. Forms that close for another reason, such as another home, keep nothing.
 */
export function useKeptDraft(keep?: () => void) {
  const navigation = useNavigation<ScreenNavigation>();
  useEffect(
    () =>
      keep &&
      navigation.addListener('beforeRemove', ({ data }) => {
        if (data.action.type === 'GO_BACK' || data.action.type === 'POP') keep();
      }),
  );
}
