import { finishMortgageClaim } from '@app/teams/payments/features/mortgage-claim/finish-claim';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { openAuthLink } from '@core/services/links/open-link';
import { isHomeTab } from '@core/services/navigation/route-names';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { onLink } from '@platform/links';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isWebTarget, readWebSessionMessage, startWebSession, WEB_SESSION_END } from '../requests';

type State = 'opening' | 'left' | 'failed';

const TEXTS: Record<State, { heading: string; description: string }> = {
  opening: {
    heading: 'Opening our website',
    description: 'You’ll be signed in automatically. Come back when you’re done.',
  },
  left: { heading: 'Not done yet?', description: 'Pick up where you left off.' },
  failed: { heading: 'We couldn’t open this page', description: 'Please try again in a moment.' },
};

/** Lets a signed-in member do on the web site what the app can't, without signing in again. */
export default function SSO({ route, onClose }: ScreenProps<'SSO'> & { onClose?: () => void }) {
  const { target, queryString, redirectRouteName } = route.params ?? {};
  const goBack = useNavigationGoBack();
  const leave = onClose ?? goBack;
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isUnderWay = useRef(false);
  const address = useRef('');
  const [state, setState] = useState<State>('opening');
  /** Why the service let nobody in, in its own words for members. */
  const [refusal, setRefusal] = useState('');
  const [isDone, setDone] = useState(false);

  /** Without a link the page was closed, couldn't be watched, or hasn't even opened. */
  async function finish(link?: string): Promise<State | 'done'> {
    // Also when the page was closed early: the claim may have gone through by then.
    if (target === 'MORTGAGE_CLAIM') await finishMortgageClaim(dispatch, readWebSessionMessage(link, address.current));
    return link ? 'done' : 'left';
  }

  async function visit(): Promise<State | 'done'> {
    if (!isWebTarget(target)) return 'failed';
    address.current = await startWebSession(target, queryString);
    // The web site doesn't open over a screen to which the member has gone on.
    if (!navigation.isFocused()) return 'left';
    const result = await openAuthLink(address.current, WEB_SESSION_END);
    return finish(result.type === 'success' ? result.url : undefined);
  }

  async function run(work: () => Promise<State | 'done'>) {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setState('opening');
    setRefusal('');
    const outcome = await work().catch((failure: unknown): State => {
      setRefusal(getErrorMessage(failure));
      return 'failed';
    });
    isUnderWay.current = false;
    if (outcome === 'done') setDone(true);
    else setState(outcome);
  }

  const leadOn = useEffectEvent(() => {
    if (!redirectRouteName) leave();
    // A tab isn't a screen of this stack; going to it closes this one.
    else if (isHomeTab(redirectRouteName)) navigateTo(redirectRouteName);
    else navigation.replace(redirectRouteName);
  });
  // The page lies beside the app in a browser, so the member can be elsewhere when it ends.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isDone && isFocused) leadOn();
  }, [isDone, isFocused]);

  const start = useEffectEvent(() => void run(visit));
  const finishLate = useEffectEvent((link: string) => {
    if (link.startsWith(WEB_SESSION_END)) void run(() => finish(link));
  });
  useEffect(() => start(), []);
  // An Android phone leaves the page open for a member who goes back to the app, and they can still finish there.
  useEffect(() => onLink((link) => finishLate(link)), []);

  const { heading, description } = TEXTS[state];
  return (
    <Page key={state} testID="sso" heading={heading} description={refusal || description} leave="close" onLeave={leave}>
      <Button
        content="Open website"
        size="large"
        behavior="fill"
        isLoading={state === 'opening'}
        onPress={() => void run(visit)}
      />
    </Page>
  );
}
