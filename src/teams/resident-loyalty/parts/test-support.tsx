import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { withoutNulls } from '@core/services/network/without-nulls';
import type { ReactNode } from 'react';

const ALDER_COURT = { uuid: 'unit', inNetwork: true, propertyUuid: 'alder', residentUuid: 'ada', leaseId: 'lease' };

export interface World {
  home?: Partial<ResidentUnit>;
  /** By path. Change them, and the next request gets the new ones. */
  answers?: Record<string, unknown>;
  params?: object;
  post?: (request: FetcherRequest) => Promise<unknown>;
  put?: (request: FetcherRequest) => Promise<unknown>;
}

/** Shows a part of My Home, or a screen behind it, to a resident of a partner property. */
export function showAtHome(content: ReactNode, { home, answers = {}, params, post, put }: World) {
  const unit = { ...ALDER_COURT, ...home };
  const held: Record<string, unknown> = { '/resident/unit': unit };
  async function get({ url, keepsNulls }: FetcherRequest) {
    const data = JSON.parse(JSON.stringify(answers[url] ?? held[url] ?? {}));
    return { data: keepsNulls ? data : withoutNulls(data) };
  }
  const store = createAppStore({ fetcher: { get, post, put }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(unit, 'home', undefined));
  renderScreen(store, { Screen: content }, { params });
  return store;
}
