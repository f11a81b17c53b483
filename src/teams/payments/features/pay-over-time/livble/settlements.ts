import { memberKey } from '@core/features/auth/member-keys';
import { getStore } from '@core/features/store/current-store';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { refreshBalances } from '../../housing-checkout/submission/rent-submission';
import { payOverTimeApi, type Settlement } from '../requests';

export const openSettlementsKey = () => memberKey('livble-open-settlements');

const openSettlements = () => zelkStorage.getObject<Settlement[]>(openSettlementsKey()) ?? [];
const othersThan = ({ settlementId }: Settlement) =>
  openSettlements().filter((open) => open.settlementId !== settlementId);

export const hasOpenSettlement = () => openSettlements().length > 0;

/** Livble has already charged the member, so the settlement stays on the device until the service has it. Safe to repeat. */
export async function sendSettlement(settlement: Settlement) {
  zelkStorage.setObject(openSettlementsKey(), [...othersThan(settlement), settlement]);
  await getStore().dispatch(payOverTimeApi.endpoints.postLivbleSplitRent.initiate(settlement)).unwrap();
  zelkStorage.setObject(openSettlementsKey(), othersThan(settlement));
  refreshBalances();
}
