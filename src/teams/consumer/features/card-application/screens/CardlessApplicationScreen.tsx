/*
 * Shows the card application as a sequence of stages, or in some cases its web version. The
 * default export picks between the two and sends a visitor without a tier to the card selector. In
 * the app, ApplicationProvider wraps the content, which shows what useApplication reports: a wait,
 * a stage, a failed start or a loader. Stages are rendered without props, so they draw on that
 * context themselves.
 */
import {
  CloseBtn,
  LoaderWrapper,
  NotchlessWebViewHeader,
  WebViewLoadingMessage,
} from '@app/teams/consumer/features/card-selector/parts/web-view-pieces';
import SSO from '@app/teams/operations/features/web-session/screens/SSO';
import { isBelowVersion } from '@core/features/app-config/rules';
import { CARD_PRODUCT_TO_NAME_MAP } from '@core/features/zelk-card/products';
import { useGetCardAccountAttributesQuery } from '@core/features/zelk-card/requests';
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { getAppVersion } from '@core/services/config/platform-facts';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { type ComponentType, useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { ApplicationProvider, useApplication } from '../ApplicationProvider';
import { LoadingWithProgress } from '../parts/LoadingWithProgress';
import type { ApplicationStage } from '../rules';
import { ApplicationTerms } from '../stages/ApplicationTerms';
import { DesignSelection } from '../stages/DesignSelection';
import { FinancialInfoForm } from '../stages/FinancialInfoForm';
import { ApplicationDeclined, ApplicationPending, CreditFrozen, IdentityVerification } from '../stages/holds';
import { ApplicationApproved, ApplicationCounteroffer, ApplicationReserved } from '../stages/offers';
import { PersonalInfoForm } from '../stages/PersonalInfoForm';
import { refreshAfterNewCard, resetToWallet } from '../use-card-applied-redirect';

/**
 * The Record type makes a stage without a component a compile error, so a new ApplicationStage
 * must be added here too.
 */
const STAGES: Record<ApplicationStage, ComponentType> = {
  DESIGN_SELECTION: DesignSelection,
  FINANCIAL_INFO: FinancialInfoForm,
  PERSONAL_INFO: PersonalInfoForm,
  VIEW_TERMS: ApplicationTerms,
  PENDING: ApplicationPending,
  IDENTITY_VERIFICATION: IdentityVerification,
  CREDIT_FROZEN: CreditFrozen,
  DECLINED: ApplicationDeclined,
  COUNTEROFFER: ApplicationCounteroffer,
  APPROVED: ApplicationApproved,
  RESERVED: ApplicationReserved,
};

const WAIT_MESSAGES = ['Checking your details', 'Finding your best offer', 'Almost there'];

function CardlessApplicationScreenContent() {
  const { currentStage, stages, hasStartFailed, startError, retryStart, decisionWait, showDecision } = useApplication();
  const close = useNavigationGoBack();
  // The wait is checked before the stage, since a stage may still be current while a decision is
  // awaited. The loader gets isDone once an outcome is there, and showDecision is its onComplete.
  if (decisionWait)
    return (
      <Page leave="close" onLeave={close}>
        <LoadingWithProgress
          messages={WAIT_MESSAGES}
          isDone={decisionWait.outcome !== undefined}
          onComplete={showDecision}
        />
      </Page>
    );
  if (currentStage && stages) {
    const Stage = STAGES[currentStage];
    return <Stage />;
  }
  // Checked after the stage, so a failed start takes the screen only when there is no stage to
  // show.
  if (hasStartFailed)
    return (
      <Page title="Apply" leave="close" onLeave={close}>
        <ErrorState title="We couldn’t start your application" onRetry={retryStart} error={startError} />
      </Page>
    );
  return (
    <LoaderWrapper>
      <ActivityIndicator />
      <WebViewLoadingMessage>Getting your application ready</WebViewLoadingMessage>
      <NotchlessWebViewHeader>
        <CloseBtn onPress={close} />
      </NotchlessWebViewHeader>
    </LoaderWrapper>
  );
}

function WebApplication({ tier }: { tier: CardProduct }) {
  const { navigation } = useZelkNavigation();
  const dispatch = useDispatch();
  // The member may have been approved on the web site.
  useEffect(() => () => refreshAfterNewCard(dispatch), [dispatch]);
  const queryString = `marketing=true&tier=${CARD_PRODUCT_TO_NAME_MAP[tier]}`;
  // Opened straight from a link, the screen may have nothing behind it; closing then resets to the
  // wallet instead of going back.
  return (
    <SSO
      route={{ params: { target: 'CARD_APPLICATION', queryString } }}
      onClose={() => (navigation.canGoBack() ? navigation.goBack() : navigation.dispatch(resetToWallet()))}
    />
  );
}

export default function CardlessApplicationScreen({ route }: ScreenProps<'CardApplicationScreen'>) {
  const { navigation } = useZelkNavigation();
  const minVersion = useGetCardAccountAttributesQuery().data?.cardApplicationMinAppVersion;
  const tier = route.params?.tier;
  // replace takes this screen out of the history, so Back from the selector doesn't land here and
  // redirect again.
  useEffect(() => {
    if (!tier) navigation.replace('CardSelectorScreen');
  }, [tier, navigation]);

  // Without a tier or a minimum version this is skipped and the in-app flow renders.
  if (tier && minVersion && isBelowVersion(getAppVersion, minVersion)) return <WebApplication tier={tier} />;
  // A new key per tier remounts the provider, so nothing it keeps in its state for one card
  // carries over to another.
  return (
    <ApplicationProvider key={tier} preselectedTier={tier}>
      <CardlessApplicationScreenContent />
    </ApplicationProvider>
  );
}
