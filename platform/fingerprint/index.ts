import { getDeviceFacts } from '@platform/device';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { randomUuid } from '@platform/random';
import { areStandInsEnabled } from '@platform/stand-in';
import type { FingerprintKit } from './types';

const DEVICE_ID = 'fingerprint.deviceId';
/** A test writes "empty" or "fail" here to see what the app makes of it. */
const OUTCOME = 'fingerprint.outcome';

function deviceId(): string {
  const known = zelkStorage.getString(DEVICE_ID);
  if (known) return known;
  const made = randomUuid();
  zelkStorage.setString(DEVICE_ID, made);
  return made;
}

/** Stands in for the partner's kit, which can't be had here. */
export const fingerprintKit: FingerprintKit = {
  async makeFingerprint() {
    // No fingerprint, rather than a rejection, which would block sign-in: the fraud check decides what that means.
    if (!areStandInsEnabled()) return undefined;
    const outcome = zelkStorage.getString(OUTCOME);
    if (outcome === 'fail') throw new Error('The fingerprint kit failed');
    if (outcome === 'empty') return '';
    const { model, systemName, systemVersion } = getDeviceFacts();
    return encodeURIComponent([deviceId(), model, systemName, systemVersion].join('|'));
  },
};
