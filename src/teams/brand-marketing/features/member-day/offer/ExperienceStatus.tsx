import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector, useStore } from 'react-redux';
import { getInventory, getUserEntry } from '../requests';
import { selectCurrentTabGroupId, selectExperienceOffer, setCurrentTabGroupId } from '../state';

/** Loads the member's place and what is left, each time the screen comes to the front. */
function useExperienceOffer() {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const tabGroupId = useSelector(selectCurrentTabGroupId);

  useEffect(() => {
    const name = selectCurrentTabGroupId(getState());
    if (!isAuthenticated || !isFocused || !name || name !== tabGroupId) return;
    void dispatch(getUserEntry({ name }));
    void dispatch(getInventory({ name }));
  }, [dispatch, getState, isAuthenticated, isFocused, tabGroupId]);
}

/** How full the experience of an offer is, and the way to it. */
export function ExperienceStatus({ tabGroupId }: { tabGroupId: string }) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { entry, inventory } = useSelector(selectExperienceOffer);
  useEffect(() => void dispatch(setCurrentTabGroupId(tabGroupId)), [dispatch, tabGroupId]);
  useExperienceOffer();

  let note = 'See dates and prices';
  if (inventory) note = inventory.available > 0 ? `${formatNumber(inventory.available)} spots left` : 'Sold out';
  return (
    <RowGroup>
      <LinkRow
        icon="ticket-regular"
        title={entry?.hasEntry ? 'You’re going' : 'Pick a date'}
        note={note}
        onPress={() => navigateTo('ExperienceDetail', { id: tabGroupId })}
      />
    </RowGroup>
  );
}
