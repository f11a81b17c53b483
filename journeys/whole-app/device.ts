import type { Page } from 'playwright-core';

interface Fiber {
  return?: Fiber;
  child?: Fiber;
  sibling?: Fiber;
  stateNode?: { current?: Fiber };
  memoizedProps?: { store?: { getState?: () => object } };
}

/** All that the app holds, by where: in memory and in the browser's storages. */
export const readDevice = (page: Page): Promise<Record<string, string>> =>
  page.evaluate(async () => {
    // The app hands its store to no one outside, so it is looked up where React keeps the provider's props.
    const root = document.getElementById('root') as unknown as Record<string, Fiber>;
    let top = root[Object.keys(root).find((key) => key.startsWith('__reactContainer')) ?? ''];
    while (top?.return) top = top.return;
    const open = [top?.stateNode?.current];
    let state: object | undefined;
    while (open.length > 0 && !state) {
      const fiber = open.pop();
      state = fiber?.memoizedProps?.store?.getState?.();
      if (fiber) open.push(fiber.sibling, fiber.child);
    }
    if (!state) throw new Error('The store was not found.');

    const settled = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const databases: Record<string, unknown> = {};
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await settled(indexedDB.open(name));
      for (const store of database.objectStoreNames) {
        const items = database.transaction(store).objectStore(store);
        databases[`${name}/${store}`] = await Promise.all([settled(items.getAllKeys()), settled(items.getAll())]);
      }
      database.close();
    }
    const responses: string[] = [];
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      responses.push(...(await cache.keys()).map(({ url }) => url));
    }
    return {
      state: JSON.stringify(state),
      storage: JSON.stringify([{ ...localStorage }, { ...sessionStorage }, document.cookie]),
      databases: JSON.stringify(databases),
      responses: JSON.stringify(responses),
    };
  });
