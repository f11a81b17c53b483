import { zelkStorage } from '@platform/key-value/zelk-storage';

/** It says something of the device and nothing of its member, so it outlives a logout. */
const KEY = 'passkeys.heldHere';

/** Whether a passkey was made or used on this device: where nobody can ask the system, this decides on a prompt. */
export const isHeldHere = () => zelkStorage.getBoolean(KEY) === true;
export const noteHeldHere = () => zelkStorage.setBoolean(KEY, true);
export const forgetHeldHere = () => zelkStorage.remove(KEY);
