/*
 * Leads a visitor into the circle through an introduction, a landing page, a confirmation and a
 * page for new members. EntryFlow waits for a settled membership answer and stores it as the
 * opening, which then stays fixed for the visit. From the opening, the live membership and the
 * visitor's own choice it derives the state to show. useMembershipWatch keeps the membership up to
 * date while an application is pending, so an approval can change the view without any action by
 * the visitor.
 */
import { Redirect } from '@app/navigation/Redirect';
import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { useAuth } from '@core/features/auth/selectors';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { AnimatedView } from '@kit/motion/AnimatedView';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SlideInDown, SlideInRight } from 'react-native-reanimated';
import { AMBREL_ENTRY_QUERY } from '../content';
import { AmbrelHeader } from '../parts/AmbrelHeader';
import { AmbrelSubmitted, IntroView, LandingView } from '../parts/flow-views';
import type { ApplicationStatus } from '../types';
import { useAmbrelReturningUser, useIsAmbrel } from '../use-membership';

type FlowState = 'Intro' | 'Landing' | 'Submitted' | 'Home';

const DURATION_MS = 300;
const DELAY_MS = 100;
const POLLING_MS = 5000;

/**
 * Starts after 100 ms and runs for 300 ms, so the new view is in place after 400 ms.
 */
const fromBottom = SlideInDown.duration(DURATION_MS).delay(DELAY_MS);
/**
 * Looked up by state when the view renders, so each FlowState needs an entry here.
 */
const transitions = {
  Intro: fromBottom,
  Landing: SlideInRight.duration(DURATION_MS).delay(DELAY_MS),
  Submitted: fromBottom,
  Home: fromBottom,
};

/** How things stood when the flow was opened. */
interface Opening {
  /**
   * Taken from the opening and not from the live value, so marking the visitor as returning in
   * mid-visit can't change the view or set off the redirect.
   */
  isReturning: boolean;
  isMember: boolean;
  /**
   * Tells an application that was pending on arrival from one sent during this visit.
   */
  status?: ApplicationStatus;
}

/**
 * The polling interval depends on the answer of the same query it is given to. The flag is
 * therefore held in state: the render that first sees PENDING sets it, and the next one asks for
 * an interval of 5000 ms.
 */
function useMembershipWatch() {
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const [isWaiting, setIsWaiting] = useState(false);
  // Zero stands for no polling. It applies once the application is decided, and also while another
  // screen lies on top, so that a hidden page doesn't keep asking.
  const pollingInterval = isWaiting && isFocused ? POLLING_MS : 0;
  const membership = useIsAmbrel({ isAuthenticated, pollingInterval });
  // An application is decided within a short time, so the page waits for it.
  const isPending = membership.applicationStatus === 'PENDING' && !membership.isStillAmbrel;
  // Runs only when the two differ, so the render that follows finds them equal and the updates
  // stop.
  if (isPending !== isWaiting) setIsWaiting(isPending);
  return { ...membership, isPending };
}

function EntryFlow() {
  const goBack = useGoBack();
  const { navigation, navigateTo } = useZelkNavigation();
  const { data, loading, error, refetch } = useContentQuery(AMBREL_ENTRY_QUERY, { useCache: true });
  const membership = useMembershipWatch();
  const { isStillAmbrel, applicationStatus, isPending, isReady, isFetching } = membership;
  const { isReturningUser, isLoading: isTagLoading, markAsReturningUser } = useAmbrelReturningUser();
  const [opening, setOpening] = useState<Opening>();
  // Stays undefined until the visitor moves between the introduction and the landing page.
  // Membership and a newly sent application take precedence over it.
  const [chosen, setChosen] = useState<FlowState>();

  if (!opening) {
    // What is cached may be from before the decision.
    if (!isReady || isFetching || isTagLoading) {
      return (
        <>
          <AmbrelHeader behavior="AmbrelApplication" onLeave={goBack} />
          <ScreenLoading />
        </>
      );
    }
    // Someone who may belong to the circle isn't invited to apply.
    if (membership.hasError) {
      // Asks for the content too, since it may have failed along with the membership, and this
      // error page would hide that.
      const retry = () => {
        void membership.refetch();
        void refetch();
      };
      return (
        <>
          <AmbrelHeader behavior="AmbrelApplication" onLeave={goBack} />
          <Page leave="none">
            <ErrorState title="We couldn’t open Ambrel" onRetry={retry} error={membership.error} />
          </Page>
        </>
      );
    }
    setOpening({ isReturning: isReturningUser, isMember: isStillAmbrel, status: applicationStatus });
    // Never reaches the screen: the state set just above makes React drop this output and render
    // again with the opening in place.
    return null;
  }
  // Both conditions are needed. A member who hasn't been here before isn't redirected and gets the
  // Home view first.
  if (opening.isMember && opening.isReturning) return <Redirect to="AmbrelFeed" />;

  // The order of the checks sets their precedence. Opened without a status and then PENDING after
  // the form was sent gives 'Submitted'. Opened as PENDING skips that check and, with nothing
  // chosen, gives 'Landing'. If a decision other than membership follows, isPending turns false
  // and the view falls back to the earlier choice, such as 'Landing'.
  function getState(): FlowState {
    if (isStillAmbrel) return 'Home';
    if (isPending && opening?.status !== 'PENDING') return 'Submitted';
    return chosen ?? (opening?.isReturning || isPending ? 'Landing' : 'Intro');
  }

  /** Without the mark, the introduction merely shows once more. */
  const remember = () => void (isReturningUser || markAsReturningUser().catch(() => {}));

  // The visitor is marked when the introduction ends, not when it opens, so someone who closes it
  // early sees it again next time.
  function endIntro() {
    remember();
    setChosen('Landing');
  }

  /** Leaves for good: the next visit starts further in. */
  function optOut() {
    remember();
    goBack();
  }

  // Replaces this screen in the stack, so going back from the feed doesn't lead into the flow
  // again.
  function enter() {
    remember();
    navigation.replace('AmbrelFeed');
  }

  const state = getState();
  const content = { ambrelData: data?.ambrelRequestFlow ?? undefined, isLoading: loading, error, onRetry: refetch };
  // With the state as its key, the view is mounted anew on each change of state, which is what
  // plays the entering animation. Changes within one state, such as a new applicationStatus, only
  // update the view.
  return (
    <AnimatedView key={state} entering={transitions[state]} style={styles.fill}>
      {state === 'Intro' && <IntroView {...content} onEnd={endIntro} onClose={goBack} />}
      {state === 'Landing' && (
        <LandingView
          {...content}
          showSubmitted={isPending}
          applicationStatus={applicationStatus}
          onClose={goBack}
          onAction={() => setChosen('Intro')}
          onContinue={() => navigateTo('AmbrelApplication')}
        />
      )}
      {state === 'Submitted' && <AmbrelSubmitted {...content} onClose={optOut} />}
      {state === 'Home' && (
        <LandingView {...content} isHome showSubmitted={false} onClose={goBack} onAction={optOut} onContinue={enter} />
      )}
    </AnimatedView>
  );
}

/** The way into the members' circle. */
export default function AmbrelEntryFlowScreen() {
  return (
    <BrandUpdateContainer screenName="AmbrelEntryFlow">
      <ThemeProvider colorOptions={{ mode: 'dark', context: 'home' }}>
        <ZelkSystemBars />
        <Box flex={1} bg="element/background/section" overflow="hidden" testID="ambrel-entry">
          <EntryFlow />
        </Box>
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
