import type { UpdateMetadata, UpdateRule } from '@core/services/config/app-configuration';

export interface UpdateEligibility {
  isEligible: boolean;
  isMandatory: boolean;
  matchedRuleIds: string[];
}

/** What the rules ask about the member. */
export interface MemberContext {
  isZelkEmployee: boolean;
  audienceIds: readonly string[];
  inNetwork: boolean;
  connected: boolean;
}

export const NOT_ELIGIBLE: UpdateEligibility = { isEligible: false, isMandatory: false, matchedRuleIds: [] };

type TargetAttributes = UpdateRule['targetAttributes'];

export function checkUserEligibility(
  targetAttributes: TargetAttributes,
  isZelkEmployee: boolean,
  audienceIds: readonly string[],
  inNetwork: boolean,
  connected: boolean,
): boolean {
  if (targetAttributes.enableZelkEmployeeOnly && !isZelkEmployee) return false;
  if (targetAttributes.audienceIds && !targetAttributes.audienceIds.some((id) => audienceIds.includes(id)))
    return false;
  if (targetAttributes.inNetwork === undefined) return true;
  return connected && targetAttributes.inNetwork === inNetwork;
}

/** Whether the member gets an update on this screen. A rule that is not whole is an error, never an open door. */
export function checkIfUpdateEligible(
  metadata: UpdateMetadata,
  screenName: string,
  isZelkEmployee: boolean,
  audienceIds: readonly string[],
  inNetwork: boolean,
  connected: boolean,
): UpdateEligibility {
  if (metadata.forceMandatory) return { isEligible: true, isMandatory: true, matchedRuleIds: ['_forceMandatory'] };
  const matchedRuleIds: string[] = [];
  let isMandatory = false;
  for (const { id, targetAttributes, updateLocations } of metadata.rules ?? []) {
    if (!targetAttributes || !updateLocations) throw new Error(`Update rule "${id}" is incomplete`);
    const isTargeted = Object.keys(targetAttributes).length > 0;
    const isForMember = checkUserEligibility(targetAttributes, isZelkEmployee, audienceIds, inNetwork, connected);
    if (isTargeted && !isForMember) continue;
    if (updateLocations.length > 0) {
      const location = updateLocations.find((one) => one.screenName === screenName);
      if (!location) continue;
      isMandatory ||= location.isMandatory;
    }
    matchedRuleIds.push(id);
  }
  return { isEligible: matchedRuleIds.length > 0, isMandatory, matchedRuleIds };
}
