import { finishMortgageClaim } from '@app/teams/payments/features/mortgage-claim/finish-claim';
import { useAppDispatch } from '@core/features/store/hooks';
import { openAuthLink } from '@core/services/links/open-link';
import { isHomeTab } from '@core/services/navigation/route-names';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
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
  const [state, setState] = useState<State>('opening');

  async function run(): Promise<State | 'done'> {
    if (!isWebTarget(target)) return 'failed';
    try {
      const address = await startWebSession(target, queryString);
      // The web site doesn't open over a screen to which the member has gone on.
      if (!navigation.isFocused()) return 'left';
      const result = await openAuthLink(address, WEB_SESSION_END);
      const message = result.type === 'success' ? readWebSessionMessage(result.url, address) : undefined;
      // Also when the page was closed early: the claim may have gone through by then.
      if (target === 'MORTGAGE_CLAIM') await finishMortgageClaim(dispatch, message);
      // Without an address the page couldn't be watched, or hasn't even opened.
      return result.type === 'success' && result.url ? 'done' : 'left';
    } catch {
      return 'failed';
    }
  }

  async function open() {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setState('opening');
    const outcome = await run();
    isUnderWay.current = false;
    if (outcome !== 'done') setState(outcome);
    // The page lies beside the app in a browser, so the member can be elsewhere by now.
    else if (!navigation.isFocused()) return;
    else if (!redirectRouteName) leave();
    // A tab isn't a screen of this stack; going to it closes this one.
    else if (isHomeTab(redirectRouteName)) navigateTo(redirectRouteName);
    else navigation.replace(redirectRouteName);
  }

  const start = useEffectEvent(() => void open());
  useEffect(() => start(), []);

  return (
    <Page key={state} testID="sso" {...TEXTS[state]} leave="close" onLeave={leave}>
      <Button
        content="Open website"
        size="large"
        behavior="fill"
        isLoading={state === 'opening'}
        onPress={() => void open()}
      />
    </Page>
  );
}
