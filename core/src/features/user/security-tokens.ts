import { securityKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { secureStorage } from '@platform/secure-storage';

type SecurityKey = (typeof securityKeys)[keyof typeof securityKeys];

/** Proofs that this phone is the member's: `DEVICE_TOKEN` and `SNA_TOKEN`. Nothing when there is none. */
export async function getSecurityToken(key: SecurityKey): Promise<string | undefined> {
  const kept = await secureStorage.getItem(key);
  const plain = zelkStorage.getString(key);
  if (plain === undefined) return kept;
  // Older versions kept it in plain text. A newer token counts more than that copy.
  if (!kept && plain) await secureStorage.setItem(key, plain);
  zelkStorage.remove(key);
  return kept ?? (plain || undefined);
}

export async function setSecurityToken(key: SecurityKey, token: string) {
  await secureStorage.setItem(key, token);
  zelkStorage.remove(key);
}

export async function removeSecurityTokens() {
  for (const key of Object.values(securityKeys)) {
    zelkStorage.remove(key);
    await secureStorage.removeItem(key);
  }
}
