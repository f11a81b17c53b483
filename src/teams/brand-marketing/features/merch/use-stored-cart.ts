import { memberKey } from '@core/features/auth/member-keys';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useEffectEvent } from 'react';
import { useSelector, useStore } from 'react-redux';
import { addSwagCartItem, selectSwagCartItems } from './state';
import type { SwagCartItem } from './types';

const KEY = 'merch.cart';

/** Keeps the cart for the next start. Logout erases it. */
export function useStoredCart() {
  const dispatch = useAppDispatch();
  const items = useSelector(selectSwagCartItems);
  const store = useStore<RootState>();
  const restore = useEffectEvent(() => {
    // Read from the store: another screen may have restored it since the last render.
    if (selectSwagCartItems(store.getState()).length > 0) return;
    for (const item of zelkStorage.getObject<SwagCartItem[]>(KEY) ?? []) dispatch(addSwagCartItem(item));
  });
  useEffect(() => restore(), []);
  useEffect(() => {
    const stored = zelkStorage.getObject<SwagCartItem[]>(KEY) ?? [];
    if (items.length > 0 || stored.length > 0) zelkStorage.setObject(memberKey(KEY), items);
  }, [items]);
}
