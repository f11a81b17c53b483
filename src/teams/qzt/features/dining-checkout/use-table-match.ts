import { useTask } from '@app/shared/tasks/use-task';
import type { DiningVisit } from '@core/features/dining/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { sessionReplay } from '@platform/session-replay';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { type RefObject, useState } from 'react';
import { postMatchTable } from './pos-requests';

interface Match {
  tableId: string;
  reservationId?: string;
  visitId: string;
}

/** Ties the member's visit to the order of their table. The next `getVisits` brings the check. */
export const matchTable = createAsyncThunk<void, Match, { extra: ThunkExtra; rejectValue: ZelkErrorDetails }>(
  'dining/matchTable',
  async ({ tableId, reservationId }, { rejectWithValue }) => {
    try {
      await postMatchTable(tableId, reservationId);
    } catch (failure) {
      return rejectWithValue(format(failure));
    }
  },
);

export const DiningPartyDetailsEvents = { TABLE_NUMBER_MATCH: 'dining-party-details/table-number-match' } as const;

/** The state of the sheet in which a member types their table's number. */
export function useTableMatch(
  onClose: () => void,
  sheetRef: RefObject<SheetHandle | null>,
  visit: Pick<DiningVisit, 'id' | 'reservationId'>,
) {
  const dispatch = useAppDispatch();
  const theme = useZelkTheme();
  const [tableId, setTableId] = useState('');
  const [outcome, setOutcome] = useState<boolean>();
  const { isRunning: isLoading, run } = useTask();

  async function handleMatchTable() {
    sessionReplay.event(DiningPartyDetailsEvents.TABLE_NUMBER_MATCH, { tableId });
    const { id: visitId, reservationId } = visit;
    const result = await dispatch(matchTable({ tableId, reservationId, visitId }));
    const isMatched = matchTable.fulfilled.match(result);
    setOutcome(isMatched);
    const title = isMatched
      ? 'Successfully matched your order.'
      : getErrorMessage(result.payload, 'There was an error manually matching the table number');
    showToast({ title, type: isMatched ? 'positive' : 'warning', animationType: 'TOP' });
  }

  function closeTableNumberMatchSheet() {
    setOutcome(undefined);
    setTableId('');
    onClose();
    sheetRef.current?.close();
  }

  return {
    tableId,
    // Its sign may say "#7".
    setTableId: (typed: string) => setTableId(typed.replace('#', '')),
    handleMatchTable: () => run(handleMatchTable),
    closeTableNumberMatchSheet,
    readyToInput: !isLoading && outcome === undefined,
    tableSuccessfullyMatched: !isLoading && outcome === true,
    unableToMatchTable: !isLoading && outcome === false,
    isLoading,
    /** Without an outcome the sheet returns to the entry. */
    setSuccess: setOutcome,
    theme,
  };
}
