import { forgetAnnounced } from '@core/services/submission/announcements';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

/**
 * For the receipt that opens by itself once a lost payment of this submission is found. Whoever leaves it has read it;
 * whoever closes the app on it sees it again where they paid.
 */
export function useReceiptRead(name: string) {
  useFocusEffect(
    useCallback(() => {
      const since = Date.now();
      return () => forgetAnnounced(name, since);
    }, [name]),
  );
}
