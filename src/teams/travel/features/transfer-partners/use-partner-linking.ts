import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import {
  modifyVirginEnrollmentUrlWithRedirectParams,
  partnerKeyOf,
  toPartnerUrl,
} from '@core/features/transfer-partners/redirect-uris';
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { openLink } from '@core/services/links/open-link';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { closeLinkingSheets, hasLinkingSheets } from './linking-sheets';

/**
 * Closes a linking screen that has done its work. After a reload the page that it was opened from is gone, so it leads to
 * the partner's, which shows the linked account or what went wrong.
 */
export function useCloseLinking({ id: recordId }: LoyaltyPartnerRecord) {
  const { navigation } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const showReceipt = useReceipt();
  return () =>
    showReceipt(undefined, () => {
      if (hasLinkingSheets()) goBack();
      else navigation.replace('TransferPartner', { recordId });
    });
}

/** The two ways to an account at a partner: linking one, or joining the program. */
export function usePartnerLinking(partner: LoyaltyPartnerRecord) {
  const { id: recordId, lpid, partnerType, name, enrollmentUrl } = partner;
  const { navigateTo } = useZelkNavigation();
  const { trackObjectClick } = useEventTracking();
  const track = (code: string) =>
    void trackObjectClick({ code, objectType: 'BUTTON', metadata: { lpId: lpid, partnerType, name, recordId } });

  function startLinking() {
    closeLinkingSheets();
    track(TransferPartnersTrackingEvents.LINKING_INITIATED);
    if (partnerType === 'ZELK') {
      track(TransferPartnersTrackingEvents.OPENED_ZELK_INTERNAL_LINKING);
      navigateTo('TransferPartnerLinking', { recordId });
    } else {
      track(TransferPartnersTrackingEvents.OPEN_CREDENTIAL_CATCHER);
      track(TransferPartnersTrackingEvents.OPENED_POINTS_DOT_COM_LINKING);
      navigateTo('PointsCredentialCatcher', { recordId });
    }
  }

  function enroll() {
    if (!enrollmentUrl) return;
    track(TransferPartnersTrackingEvents.OPENED_ENROLLMENT_URL);
    const url = toPartnerUrl(enrollmentUrl);
    void openLink(partnerKeyOf(partner) === 'VIRGIN_RED' ? modifyVirginEnrollmentUrlWithRedirectParams(url) : url);
  }

  return { startLinking, enroll };
}
