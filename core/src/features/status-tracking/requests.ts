/*
 * Loads the status levels and their benefits through the content client; the thunk's `extra`
 * serves only to report a failure.
 */
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getClient } from '@core/services/content/content-client';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { SvcTypes } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { ALL_STATUS_LEVELS_WITH_BENEFITS, type AllStatusLevels } from './graphql/all-status-levels-query';

export const getLoyaltyStatuses = createAsyncThunk<
  AllStatusLevels | undefined,
  void,
  { extra: ThunkExtra; rejectValue: ZelkErrorDetails }
>('loyalty/getLoyaltyStatuses', async (_, { extra, rejectWithValue }) => {
  const { data, error } = await getClient().request(ALL_STATUS_LEVELS_WITH_BENEFITS);
  // Levels that arrive beside an error are kept and the error is dropped. Without an error, an
  // answer lacking levels also counts as fulfilled, and the slice then uses its initial ones.
  if (!error || data?.allStatusLevels) return data;

  const err = new Error('Failed to load the status levels', { cause: error });
  extra.handleError({ err, tags: { operationId: 'getLoyaltyStatuses', svc: SvcTypes.LOYALTY } });
  return rejectWithValue(format(err));
});
