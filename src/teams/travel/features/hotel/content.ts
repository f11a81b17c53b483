import type { VelloraModuleRecord } from '@app/shared/loyalty/member-day-types';
import { VELLORA_MODULE_FRAGMENT } from '@core/services/content/fragments/vellora-module';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { replaceTemplateVariables } from '@core/services/text/template-variables';

const VELLORA_MODULE_QUERY = graphql<{ velloraModule: VelloraModuleRecord | null }>(`
  query VelloraModule($recordId: ItemId!) {
    velloraModule(filter: { id: { eq: $recordId } }) { ${VELLORA_MODULE_FRAGMENT} }
  }
`);

/** Names the member-day banner of the hotel pages. */
const HOTELS_VELLORA_QUERY = graphql<{ hotelsConfiguration: { velloraModule: { id: string } | null } | null }>(`
  query HotelsVellora { hotelsConfiguration { velloraModule { id } } }
`);

/** The member-day banner of the hotel pages; null when they have none, undefined while that isn't known. */
export function useHotelsVelloraModule(): VelloraModuleRecord | null | undefined {
  const hotels = useContentQuery(HOTELS_VELLORA_QUERY, { useCache: true });
  const recordId = hotels.data?.hotelsConfiguration?.velloraModule?.id;
  const module = useContentQuery(VELLORA_MODULE_QUERY, { variables: { recordId }, skip: !recordId, useCache: true });
  if (module.data?.velloraModule) return module.data.velloraModule;
  const isKnown = recordId ? module.data || module.error : hotels.data || hotels.error;
  return isKnown ? null : undefined;
}

const UPGRADE_FIELDS = [
  'upgradeText',
  'upgradedText',
  'upgradeDescription',
  'upgradeCta',
  'upgradeDescriptionCashLocked',
  'upgradeCtaCashLocked',
  'dvraBenefitsLockedText',
] as const;

type UpgradeTexts = Partial<Record<(typeof UPGRADE_FIELDS)[number], string | null>>;

export const DVRA_UPGRADE_QUERY = graphql<{ hotelsConfiguration: UpgradeTexts | null }>(`
  query DvraUpgrade { hotelsConfiguration { ${UPGRADE_FIELDS.join(' ')} } }
`);

export interface UpgradeOffer {
  isEligible: boolean;
  /** Dollars. */
  costInZelkCash: DollarAmount;
  currentZelkCash: DollarAmount;
}

export const useDvraUpgradeTexts = (): UpgradeTexts =>
  useContentQuery(DVRA_UPGRADE_QUERY, { useCache: true }).data?.hotelsConfiguration ?? {};

/** The texts of the room upgrade that is paid with Zelk Cash, locked while the member can't afford it. */
export function useDvraUpgradeUI({ isEligible, costInZelkCash, currentZelkCash }: UpgradeOffer) {
  const texts = useDvraUpgradeTexts();
  const ctaDisabled = !isEligible || currentZelkCash < costInZelkCash;
  const lockedDescription = replaceTemplateVariables(texts.upgradeDescriptionCashLocked, {
    ZELK_CASH_REQUIRED: toCurrencyString(costInZelkCash, { round: true }),
  });
  return {
    upgradeText: texts.upgradeText ?? null,
    upgradedText: texts.upgradedText ?? null,
    description: ctaDisabled ? lockedDescription : (texts.upgradeDescription ?? null),
    ctaText: (ctaDisabled ? texts.upgradeCtaCashLocked : texts.upgradeCta) ?? null,
    dvraBenefitsLockedText: texts.dvraBenefitsLockedText ?? null,
    ctaDisabled,
  };
}
