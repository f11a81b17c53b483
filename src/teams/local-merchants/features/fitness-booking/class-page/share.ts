import type { FitnessClassRecord } from '@core/features/fitness/types';
import { SHARE_ORIGIN } from '@core/services/navigation/link-settings';

type SharedClass = Pick<FitnessClassRecord, 'zelkClassId' | 'title' | 'locationName'> & { brand?: string };

/** Undefined for a class without a name. */
export function getShareMessage({ zelkClassId, brand, title, locationName }: SharedClass): string | undefined {
  if (!title) return undefined;
  const link = brand ? `${SHARE_ORIGIN}redeem/fitness/${brand}/${zelkClassId}` : '';
  return `Check out this class: ${title}${locationName ? ` at ${locationName}` : ''} - ${link}`;
}
