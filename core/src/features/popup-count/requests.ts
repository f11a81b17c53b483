import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getStaticZelkHost } from '@core/services/config/hosts';
import { format } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { createServiceAction } from '@core/services-query/service-action';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { PopupCount, PopupCounts } from './types';

/** The counts lie as a file on the static host, which knows no members: no credentials go there. */
export const getPopupCountConfig = createAsyncThunk(
  'user/getPopupCountConfig',
  async (id: string, { extra, rejectWithValue }) => {
    try {
      const { data } = await (extra as ThunkExtra).fetcher.get<PopupCounts>({
        url: path`/user/${id}/popup-config.json`,
        apiHost: getStaticZelkHost(),
      });
      return data;
    } catch (err) {
      return rejectWithValue(format(err));
    }
  },
);

export const updatePopupCountConfig = createServiceAction<PopupCounts, PopupCount>(
  'user/updatePopupCountConfig',
  ({ name, count }) => ({
    method: 'post',
    url: '/user/config',
    auth: true,
    body: { name, count },
    operationId: 'updatePopupCountConfig',
  }),
);
