import { memberKey } from '@core/features/auth/member-keys';
import { getStore } from '@core/features/store/current-store';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { refreshBalances } from '../../pay-rent/submission/rent-submission';
import { payOverTimeApi, type Settlement } from '../requests';

export const openSettlementsKey = () => memberKey('livble-open-settlements');

const othersThan = ({ settlementId }: Settlement) =>
  (zelkStorage.getObject<Settlement[]>(openSettlementsKey()) ?? []).filter(
    (open) => open.settlementId !== settlementId,
  );

/** Livble has already charged the member, so the settlement stays on the device until the service has it. Safe to repeat. */
export async function sendSettlement(settlement: Settlement) {
  zelkStorage.setObject(openSettlementsKey(), [...othersThan(settlement), settlement]);
  await getStore().dispatch(payOverTimeApi.endpoints.postLivbleSplitRent.initiate(settlement)).unwrap();
  zelkStorage.setObject(openSettlementsKey(), othersThan(settlement));
  refreshBalances();
}
