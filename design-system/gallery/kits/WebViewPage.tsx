/*
 * Embeds a partner's page and lists what the app hears from it: address changes, messages,
 * failures, closing and a caught redirect. The web view's callbacks all report through `log`,
 * which puts the newest entry first. The events belong to this page and not to the web view, so
 * they outlast closing and reopening it.
 */
import { WebView } from '@platform/web-view';
import type { WebViewHandle } from '@platform/web-view/types';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { Body } from '../../typography/families';
import { Specimen } from '../frame/Specimen';
import { demoUrl } from './demo-service';
import { Actions, Frame, Outcome } from './parts';

/**
 * Runs inside the web page, not in the app. The title it posts comes back through `onMessage`.
 */
const SEND_TITLE = 'window.ReactNativeWebView.postMessage(document.title)';

const renderError = (retry: () => void) => (
  <View style={{ alignItems: 'center', gap: 12 }}>
    <Body.Md>We couldn’t load this page.</Body.Md>
    <Button content="Try again" style={{ alignSelf: 'center' }} onPress={retry} />
  </View>
);

export default function WebViewPage() {
  // Empty while the view is closed, hence the optional call in "Go to terms", whose button is
  // disabled then too.
  const page = useRef<WebViewHandle>(null);
  const [isOpen, setOpen] = useState(true);
  const [events, setEvents] = useState<{ id: number; text: string }[]>([]);
  // The id is the number of events so far, which stays unique because none are removed. Trimming
  // the stored list would make ids, and so React keys, repeat; the limit of six is applied at
  // display.
  const log = (text: string) => setEvents((earlier) => [{ id: earlier.length, text }, ...earlier]);

  // Returning false stops the navigation and true lets it go on. The test is on the start of the
  // address, so a query may follow: `connected?code=abc` is stopped and logged with code abc.
  function catchRedirect(url: string) {
    if (!url.startsWith(demoUrl('connected'))) return true;
    log(`Caught the redirect with code ${new URL(url).searchParams.get('code')}`);
    return false;
  }

  return (
    <>
      <Specimen title="A partner’s page">
        {isOpen && (
          <Frame height={480}>
            <WebView
              ref={page}
              source={{ uri: demoUrl('sign-in') }}
              accessibilityLabel="Form Pilates"
              shouldNavigate={catchRedirect}
              injectedScript={SEND_TITLE}
              onUrlChange={(url) => log(`Opened ${url.split('/').pop()}`)}
              onMessage={(message) => log(`Message: ${message}`)}
              onError={({ status }) => log(`Failed with ${status ?? 'no response'}`)}
              onClose={() => log('Closed')}
              renderError={renderError}
            />
          </Frame>
        )}
        <Actions>
          <Button content={isOpen ? 'Close' : 'Open'} color="secondary" onPress={() => setOpen(!isOpen)} />
          <Button
            content="Go to terms"
            color="secondary"
            isDisabled={!isOpen}
            onPress={() => page.current?.navigate(demoUrl('terms'))}
          />
        </Actions>
      </Specimen>
      <Specimen title="What the app heard, newest first">
        {events.slice(0, 6).map(({ id, text }) => (
          <Outcome key={id}>{text}</Outcome>
        ))}
      </Specimen>
    </>
  );
}
