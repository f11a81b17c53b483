import { getStore } from '@core/features/store/current-store';
import { keepSettlement, removeSettlement, type Settlement } from '@core/services/submission/open-settlements';
import { refreshBalances } from '../../housing-checkout/submission/rent-submission';
import { payOverTimeApi } from '../requests';

/** Livble has already charged the member, so the settlement stays on the device until the service has it. Safe to repeat. */
export async function sendSettlement({ livbleSessionId, settlementId }: Settlement) {
  const settlement = { livbleSessionId, settlementId };
  keepSettlement(settlement);
  await getStore().dispatch(payOverTimeApi.endpoints.postLivbleSplitRent.initiate(settlement)).unwrap();
  removeSettlement(settlement);
  refreshBalances();
}
