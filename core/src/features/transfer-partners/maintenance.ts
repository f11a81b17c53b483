import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { isRecord } from '@core/services/utilities/is-record';

export const useTransferPartnersMaintenanceKeyWords = { ALL: 'all', POINTS: 'points', DIRECT: 'direct' } as const;

export interface MaintenanceAlert {
  /** Markdown. */
  message: string;
  type: 'warning' | 'negative' | 'positive' | 'neutral' | (string & {});
}

interface AlertTarget {
  lpid?: string;
  partnerType?: string;
}

/** An entry for a group hides a partner's own. One without a message is skipped. */
export function selectMaintenanceAlert(payload: unknown, { lpid, partnerType }: AlertTarget): MaintenanceAlert | null {
  if (!isRecord(payload)) return null;
  const { ALL, POINTS, DIRECT } = useTransferPartnersMaintenanceKeyWords;
  const group = partnerType === 'POINTS_DOT_COM' ? POINTS : DIRECT;
  for (const key of [ALL, partnerType && group, lpid]) {
    const entry = key && payload[key];
    if (!isRecord(entry) || typeof entry.message !== 'string') continue;
    return { ...entry, message: entry.message, type: (typeof entry.type === 'string' && entry.type) || 'warning' };
  }
  return null;
}

export function useTransferPartnersMaintenanceAlert(target: AlertTarget) {
  const { enabled, payload } = useFeatureVariant('loyaltyTransferPartnerMaintenance');
  return enabled ? selectMaintenanceAlert(payload?.value, target) : null;
}
