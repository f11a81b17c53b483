import { useStatusMatchPrograms } from '@core/features/status-match/content';
import { useEligibleStatusMatches, useStatusMatchDetails } from '@core/features/status-match/requests';
import type { UserView } from '@core/features/status-match/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { getAppVersion } from '@core/services/config/platform-facts';
import { replaceTemplateVariables } from '@core/services/text/template-variables';
import { useTimestamp } from '@core/services/time/use-time';
import { getNextStep, getUserView, isMatchHeld } from './rules';

/** One partner's match as it stands for the member. The variant is the one they hold, chose, or can have. */
export function useStatusMatch(lpId: string, chosenTier?: string, previewedView?: UserView) {
  const { status: account } = useTransferPartnerMembership(lpId);
  const skip = account === 'guest';
  const programs = useStatusMatchPrograms();
  const { eligibleStatusMatches: options, eligibilityFailure } = useEligibleStatusMatches({ lpId, skip });
  const {
    currentStatusMatchDetails: details,
    detailsFailure,
    fetchingDetails,
    hasLoadedDetails,
  } = useStatusMatchDetails({ lpId, skip });
  const now = useTimestamp({ every: 60_000 });

  const program = programs.currentData?.find(({ lpid }) => lpid === lpId);
  const option = options?.find(({ partnerTier }) => partnerTier === chosenTier) ?? options?.[0];
  const view = getUserView(details);
  const isHeld = isMatchHeld(details);
  const tier = isHeld ? details?.partnerTier : (option?.partnerTier ?? details?.partnerTier);
  // A member without options may hold the match already, so "unavailable" has to wait for the details.
  const isKnown = option !== undefined || details !== undefined || (hasLoadedDetails && !detailsFailure);
  const variant = program?.variants.find(({ partnerTier }) => partnerTier === tier) ?? program?.variants[0];

  return {
    programs,
    program,
    variant,
    options,
    option,
    details,
    isHeld,
    isFetchingDetails: fetchingDetails,
    view: previewedView ?? view,
    nextStep: getNextStep({
      account,
      options: isKnown ? options : undefined,
      option,
      details,
      appVersion: getAppVersion ?? '',
      now,
    }),
    error: eligibilityFailure ?? detailsFailure,
    fill: (text?: string | null) => replaceTemplateVariables(text, variant?.dynamicValues ?? {}) ?? undefined,
  };
}

export type StatusMatch = ReturnType<typeof useStatusMatch>;
