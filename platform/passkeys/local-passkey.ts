import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

/** Device data, not member data, so it survives logout. */
const KEY = appKeys.HAS_LOCAL_PASSKEY;

/** Whether a passkey was made or used on this device: decides whether to prompt when the system can't be asked. */
export const hasLocalPasskey = () => zelkStorage.getBoolean(KEY) === true;
export const rememberLocalPasskey = () => zelkStorage.setBoolean(KEY, true);
export const forgetLocalPasskey = () => zelkStorage.remove(KEY);
