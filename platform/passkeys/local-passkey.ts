import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

/** Device data, not member data, so it survives logout. */
const KEY = appKeys.LOCAL_PASSKEY;

/** Whether a passkey was made or used on this device: decides whether to prompt when the system can't be asked. */
export const hasLocalPasskey = () => Boolean(zelkStorage.getString(KEY));
export const rememberLocalPasskey = (credentialId: string) => zelkStorage.setString(KEY, credentialId);
export const forgetLocalPasskey = () => zelkStorage.remove(KEY);

/** The server has no such passkey any more. Those of the member's other devices are nothing to this one. */
export function forgetDeletedPasskey(credentialId: string) {
  if (zelkStorage.getString(KEY) === credentialId) forgetLocalPasskey();
}
