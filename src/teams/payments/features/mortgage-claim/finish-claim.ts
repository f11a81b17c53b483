import { invalidateMortgageClaimStatusCache } from '@core/features/mortgage/requests';
import type { useAppDispatch } from '@core/features/store/hooks';
import { followHomeChange, getAllUnits } from '@core/features/unit-connection/actions';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { setPendingOonUnits } from '@core/features/unit-connection/state';
import { keepOwnDuplicates, parseOonUnitsMessage } from './rules';

/** Catches up with what the website did: a claim can add a home, switch to it and report duplicates in `message`. */
export async function finishMortgageClaim(dispatch: ReturnType<typeof useAppDispatch>, message?: string) {
  invalidateMortgageClaimStatusCache(dispatch);
  await dispatch(followHomeChange());
  const reported = message ? parseOonUnitsMessage(message) : null;
  if (!reported?.length) return;
  const homes = await dispatch(getAllUnits());
  if (!getAllUnits.fulfilled.match(homes)) return;
  dispatch(setPendingOonUnits(keepOwnDuplicates(reported, homes.payload.combinedUnits.filter(isConnectedUnit))));
}
