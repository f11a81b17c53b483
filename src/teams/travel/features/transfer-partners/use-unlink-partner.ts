import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import {
  appendVirginCallback,
  createPartnerRedirectUri,
  partnerKeyOf,
  toPartnerUrl,
} from '@core/features/transfer-partners/redirect-uris';
import { useDeleteLoyaltyMembershipMutation } from '@core/features/transfer-partners/requests';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { useUser } from '@core/features/user/use-user';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { DEFAULT_TOAST_TITLE, useErrorHandler } from '@core/services/errors/use-error-handler';
import { showToast } from '@kit/toasts/show-toast';
import { inAppBrowser } from '@platform/in-app-browser';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { useState } from 'react';

/** Deletes the membership, then opens the partner's own step if it has one. A retry repeats only what failed. */
export function useUnlinkPartner(partner: PartnerContent, onUnlinked: () => void) {
  const { id: recordId, lpid, partnerType, name, shortName, unlinkingUrl } = partner;
  const userId = useUser().zelkMemberId ?? '';
  const [deleteMembership] = useDeleteLoyaltyMembershipMutation();
  const { trackObjectClick } = useEventTracking();
  const { handleError } = useErrorHandler();
  const [isUnlinking, setUnlinking] = useState(false);
  const [hasPartnerStepFailed, setPartnerStepFailed] = useState(false);
  const [failure, setFailure] = useState<string>();
  // An account that has been linked again since has to be deleted again.
  const { membership } = useTransferPartnerMembership(lpid);
  const isPartnerStepLeft = hasPartnerStepFailed && !membership;

  function report(error: unknown, errorMessage = getErrorMessage(error, DEFAULT_TOAST_TITLE)) {
    setFailure(errorMessage);
    handleError({
      error,
      errorMessage,
      trackingCode: TravelTrackingEvents.UNLINK_TRANSFER_PARTNER_ERROR,
      trackingScreen: TravelTrackingScreens.TRANSFER_PARTNER,
    });
  }

  async function openPartnerStep() {
    if (!unlinkingUrl) return;
    const url = toPartnerUrl(unlinkingUrl);
    const currentUrl = createPartnerRedirectUri('VIRGIN_RED');
    await inAppBrowser.open(
      partnerKeyOf(partner) === 'VIRGIN_RED' ? appendVirginCallback({ unlinkingUrl: url, userId, currentUrl }) : url,
    );
  }

  function finish() {
    setPartnerStepFailed(false);
    onUnlinked();
    showToast({ title: `Your ${shortName} account is unlinked`, type: 'positive' });
    void trackObjectClick({
      code: TransferPartnersTrackingEvents.UNLINK_TRANSFER_PARTNER,
      objectType: 'BUTTON',
      metadata: { recordId, lpid, partnerType, name, hasUnlinkingUrl: Boolean(unlinkingUrl) },
    });
  }

  async function runSteps() {
    const error = isPartnerStepLeft ? undefined : (await deleteMembership({ lpId: lpid })).error;
    // Already gone, as after a lost response.
    if (error && !isNotFound(error)) return report(error);
    await openPartnerStep().then(finish, (failure: unknown) => {
      setPartnerStepFailed(true);
      report(failure, `We couldn’t open ${shortName}. Please try again.`);
    });
  }

  async function unlink() {
    setFailure(undefined);
    setUnlinking(true);
    await runSteps().finally(() => setUnlinking(false));
  }

  return { unlink, isUnlinking, isPartnerStepLeft, failure, forgetFailure: () => setFailure(undefined) };
}
