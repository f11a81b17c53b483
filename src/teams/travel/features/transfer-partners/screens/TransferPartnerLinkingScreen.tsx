/*
 * Links a partner account through the partner's own sign-in page, shown in a web view. A query
 * supplies the page's address for a given redirect address, and every address the web view reaches
 * goes to one navigation handler. That handler is given the endings: an authorization code to
 * exchange, a link the partner completed itself, or a failed redirect. Each ending updates or
 * reports what it must and closes the screen. When the web view closes, the visited addresses are
 * used to forget the sign-in.
 */
import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import { useAppDispatch } from '@core/features/store/hooks';
import { createPartnerRedirectUri, partnerKeyOf, toPartnerUrl } from '@core/features/transfer-partners/redirect-uris';
import { type AuthorizationCode, createNavigationStateChangeHandler } from '@core/features/transfer-partners/redirects';
import { transferPartnersApi, useGetPartnerLinkingDataQuery } from '@core/features/transfer-partners/requests';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useDirectSSOLinking } from '@core/features/transfer-partners/use-direct-sso-linking';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { getQueryError } from '@core/services/errors/readers';
import { reportError } from '@core/services/errors/report-error';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { LoadingRows } from '@kit/screen/loading';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/show-toast';
import { WebView } from '@platform/web-view';
import type { WebViewHandle } from '@platform/web-view/types';
import { TravelTrackingScreens } from '@travel/events';
import { useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { forgetSignIn } from '../forget-sign-in';
import { openPartnerEnrollmentErrorSheet } from '../linking-sheets';
import { PartnerLoader } from '../parts/PartnerLoader';
import { useCloseLinking } from '../use-partner-linking';
import { isLinkMissing, LINK_FAILED, reloadMemberships, useSettledLink } from '../use-settled-link';

const SCREEN = TravelTrackingScreens.TRANSFER_PARTNER_LINKING;
/** A partner that completes the link itself may tell our service a moment after it redirects. */
const FOLLOW_UP_MS = 1000;

/** The ways a partner's sign-in can end. Each closes the screen. */
function useLinkingEndings(partner: PartnerContent, redirectUri: string) {
  const { lpid: lpId, shortName } = partner;
  const dispatch = useAppDispatch();
  const close = useCloseLinking(partner);
  const { trackSuccess } = useEventTracking();
  const { handleError, handleSoftError } = useErrorHandler();
  // Lazy, because the code to exchange is known only after the partner redirects.
  const { executeDirectSSOLinking } = useDirectSSOLinking({ isLazy: true });
  const settleLink = useSettledLink(lpId);
  // Toasts are off for errors, since the endings open an error sheet where the member needs to be
  // told.
  const report = { trackingScreen: SCREEN, shouldShowToast: false };
  // Marks the memberships as out of date, so that the queries in use read them again.
  const refresh = () => dispatch(transferPartnersApi.util.invalidateTags(['PartnerMemberships']));

  // Shared by both ways of succeeding; linkingMethod tells them apart in the tracking data.
  function confirmLink(linkingMethod: 'sso' | 'redirect') {
    showToast({ title: transferPartnerStrings.ACCOUNT_LINKED, type: 'positive' });
    void trackSuccess({
      code: TransferPartnersTrackingEvents.SUCCESSFULLY_LINKED_TO_PARTNER,
      metadata: { lpId, partnerType: 'ZELK', linkingMethod, screen: SCREEN },
    });
  }

  return {
    async handleSSOLinking(authorization: AuthorizationCode) {
      // This redirectUri is the one the sign-in page was requested with. OAuth expects the same
      // address in both steps, so the two must not be built separately.
      const link = { partnerName: lpId, redirectUri, ...authorization };
      const { data, error } = await settleLink(executeDirectSSOLinking(link));
      // The order matters: a reply without an error may still lack the link, and that must be
      // ruled out before success is confirmed. If isRegistered is false, the member gets neither a
      // toast nor an error sheet, and the screen just closes.
      if (error) {
        handleError({ ...report, error, trackingCode: TransferPartnersTrackingEvents.ERROR_LINKING_TO_PARTNER });
        openPartnerEnrollmentErrorSheet(getQueryError(error, LINK_FAILED).message, lpId);
      } else if (isLinkMissing(data)) {
        openPartnerEnrollmentErrorSheet(LINK_FAILED, lpId);
      } else if (data?.isRegistered !== false) {
        confirmLink('sso');
      }
      // Runs after each outcome, failures included, so the member doesn't stay on a partner page
      // whose code has been used.
      close();
    },
    async onLinkedByPartner() {
      // Waits for the memberships before closing, so that the screen underneath is not left with
      // the state from before the link.
      await dispatch(reloadMemberships());
      close();
      confirmLink('redirect');
      // The timer outlives this screen on purpose of the delay above: it only dispatches to the
      // store, which doesn't need the screen to be mounted.
      setTimeout(refresh, FOLLOW_UP_MS);
    },
    onRedirectError({ error }: { error?: string }) {
      // Only the error's name: the rest of the query may hold a code.
      const additionalMetadata = { lpId, error: error ?? 'incomplete_redirect' };
      handleSoftError({
        ...report,
        additionalMetadata,
        trackingCode: TransferPartnersTrackingEvents.LINKING_REDIRECT_ERROR,
      });
      // Canceling is the member's own choice, so it closes without an error sheet, though it is
      // still reported. A redirect without an error name is reported as 'incomplete_redirect' and
      // does open the sheet.
      const isCanceled = error === 'access_denied';
      if (!isCanceled)
        openPartnerEnrollmentErrorSheet(`${shortName} couldn’t finish signing you in. Please try again.`, lpId);
      close();
    },
  };
}

function PartnerSignIn({ partner }: { partner: PartnerContent }) {
  // Built once per render and shared by the query and the endings, which keeps both on the same
  // address.
  const redirectUri = createPartnerRedirectUri(partnerKeyOf(partner));
  const { currentData, isError, error, isFetching, refetch } = useGetPartnerLinkingDataQuery({
    lpId: partner.lpid,
    redirectUri,
  });
  const endings = useLinkingEndings(partner, redirectUri);
  // React calls the function given to useState for the first render only, so one handler serves
  // every address for as long as this component is mounted. Calling it in the render body would
  // make a new handler each time.
  const [navigationStateChangeHandler] = useState(createNavigationStateChangeHandler);
  const { height } = useWindowDimensions();
  const webView = useRef<WebViewHandle>(null);
  // Collects each address once. A ref fits because nothing on screen depends on it, and the set
  // has to survive until onClose hands it to forgetSignIn.
  const visited = useRef(new Set<string>());

  // Stays undefined until the query has data for this partner and redirect address. The page shows
  // the web view if it is set, the error state if the query failed without it, and loading rows
  // otherwise.
  const linkingData = currentData && {
    url: toPartnerUrl(currentData.url),
    loginUrl: currentData.loginUrl && toPartnerUrl(currentData.loginUrl),
  };
  // Looks up the web view at the time of the call, so a script sent before it is mounted or after
  // it is gone does nothing.
  const injectScript = (script: string) => webView.current?.injectScript(script);
  // Serves two failures: the web view passes its own retry, while a failed query passes refetch.
  const renderError = (retry: () => unknown) => (
    <PageContent>
      <ErrorState
        title={`We couldn’t reach ${partner.shortName}`}
        onRetry={retry}
        isRetrying={isFetching}
        error={error}
      />
    </PageContent>
  );

  return (
    <PageFrame title={`Link ${partner.shortName}`} leave="close" keepsBottomInset>
      {linkingData && (
        <WebView
          ref={webView}
          source={{ uri: linkingData.url }}
          accessibilityLabel={`${partner.name} sign-in`}
          onUrlChange={(url) => {
            visited.current.add(url);
            navigationStateChangeHandler({ url }, { ...endings, linkingData, injectScript });
          }}
          onClose={() => void forgetSignIn(visited.current).catch(reportError)}
          renderError={renderError}
          // The sheet is as tall as its content, and a web page has no height of its own.
          style={{ minHeight: height * 0.75 }}
        />
      )}
      {!linkingData && isError && renderError(refetch)}
      {!linkingData && !isError && (
        <PageContent>
          <LoadingRows />
        </PageContent>
      )}
    </PageFrame>
  );
}

export default function TransferPartnerLinkingScreen({ route }: ScreenProps<'TransferPartnerLinking'>) {
  return (
    <PartnerLoader recordId={route.params.recordId}>{(partner) => <PartnerSignIn partner={partner} />}</PartnerLoader>
  );
}
