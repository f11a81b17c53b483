import { memberKey } from '@core/features/auth/member-keys';
import { useZelkBoolean, zelkStorage } from '@platform/key-value/zelk-storage';

/** The service doesn't tell whose payments a check has that were made by its number. */
const paidKey = (checkId: string) => memberKey(`guest-checkout.paid.${checkId}`);

/** Whether a part of the check was paid by its number on this device. */
export const useHasPaidByNumber = (checkId: string) => useZelkBoolean(paidKey(checkId))[0] === true;

/** The same as of now, for a list of checks. */
export const hasPaidByNumber = (checkId: string) => zelkStorage.getBoolean(paidKey(checkId)) === true;

export const keepPaidByNumber = (checkId: string) => zelkStorage.setBoolean(paidKey(checkId), true);
