import { memberKey } from '@core/features/auth/member-keys';
import type { RootState } from '@core/features/store/slices';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { Store } from '@reduxjs/toolkit';
import { useEffect, useEffectEvent } from 'react';
import { useStore } from 'react-redux';
import { addSwagCartItem, selectSwagCartItems } from './state';
import type { SwagCartItem } from './types';

const KEY = 'merch.cart';

const readStored = () => zelkStorage.getObject<SwagCartItem[]>(KEY) ?? [];

const followed = new WeakSet<Store>();

/** For as long as the app runs: a cart may be paid for once the member has left the shop. */
function followCart(store: Store<RootState>) {
  if (followed.has(store)) return;
  followed.add(store);
  let items: SwagCartItem[] | undefined;
  function save() {
    const now = selectSwagCartItems(store.getState());
    if (now === items) return;
    items = now;
    if (now.length > 0 || readStored().length > 0) zelkStorage.setObject(memberKey(KEY), now);
  }
  save();
  store.subscribe(save);
}

/** Keeps the cart for the next start. Logout erases it. */
export function useStoredCart() {
  const store = useStore<RootState>();
  const restore = useEffectEvent(() => {
    if (selectSwagCartItems(store.getState()).length === 0) {
      for (const item of readStored()) store.dispatch(addSwagCartItem(item));
    }
    followCart(store);
  });
  useEffect(() => restore(), []);
}
