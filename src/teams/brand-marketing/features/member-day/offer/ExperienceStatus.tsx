/*
 * Shows one row that tells how many spots an experience has left and whether the member has one.
 * The store holds a single current tab group, so the screen in front first claims it with its own
 * id, then loads the entry and the inventory for that id. The record is drawn only while the
 * current id is still the component's own.
 */
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getInventory, getUserEntry } from '../requests';
import { selectCurrentTabGroupId, selectExperienceOffer, setCurrentTabGroupId } from '../state';

/** Loads the member's place and what is left, each time the screen comes to the front: another offer may have lain over it. */
function useExperienceOffer(ownTabGroupId: string) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const tabGroupId = useSelector(selectCurrentTabGroupId);
  const offer = useSelector(selectExperienceOffer);

  useEffect(() => {
    if (isFocused) dispatch(setCurrentTabGroupId(ownTabGroupId));
  }, [dispatch, isFocused, ownTabGroupId]);

  // Holds the loads back until the claim above is in the store. On the first render after focus
  // returns, tabGroupId can still be the other offer's; the dispatch then causes another render,
  // in which the ids match.
  const isShown = isAuthenticated && isFocused && tabGroupId === ownTabGroupId;
  useLoad(isShown && ownTabGroupId, () => dispatch(getUserEntry({ name: ownTabGroupId })));
  useLoad(isShown && ownTabGroupId, () => dispatch(getInventory({ name: ownTabGroupId })));

  // Without this check a covered screen would draw the record of the offer on top of it.
  return tabGroupId === ownTabGroupId ? offer : undefined;
}

/** How full the experience of an offer is, and the way to it. */
export function ExperienceStatus({ tabGroupId }: { tabGroupId: string }) {
  const { navigateTo } = useZelkNavigation();
  const { entry, inventory } = useExperienceOffer(tabGroupId) ?? {};

  // Stays for guests, for whom no load starts, and until the inventory arrives. After that 7
  // available gives '7 spots left', and 0 gives 'Sold out'.
  let note = 'See dates and prices';
  if (inventory) {
    const { available: count } = inventory;
    const spots = pluralizeUnit({ count, singularUnitName: 'spot', showCount: true });
    note = count > 0 ? `${spots} left` : 'Sold out';
  }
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
