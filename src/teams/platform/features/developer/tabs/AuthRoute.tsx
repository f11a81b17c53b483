import { Button } from '@kit/controls/buttons/Button';
import { LoadingRowGroup } from '@kit/screen/loading';
import { PageContent } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading } from '@kit/typography/families';
import type { CookieMap } from '@platform/cookies/types';
import { useEffect, useState } from 'react';
import { textOf } from '../../../parts/developer/tell-failure';
import { type CookieSnapshot, readCookies, testCookieStores } from '../cookie-report';
import { AuthTrace } from '../parts/AuthTrace';
import { CookieGroup } from '../parts/CookieGroup';

const NONE: Record<string, CookieMap> = { '': {} };
const byOrigin = (jar: Record<string, CookieMap>) => Object.entries(Object.keys(jar).length > 0 ? jar : NONE);

function Snapshot({ webKitCookies, nsCookies, cachedCookies }: CookieSnapshot) {
  return (
    <>
      <CookieGroup title="The app’s own" cookies={cachedCookies} />
      {byOrigin(webKitCookies).map(([origin, cookies]) => (
        <CookieGroup key={origin} title={`Web view ${origin}`} cookies={cookies} />
      ))}
      {byOrigin(nsCookies).map(([origin, cookies]) => (
        <CookieGroup key={origin} title={`System ${origin}`} cookies={cookies} />
      ))}
    </>
  );
}

/** The cookies of the session, wherever one lies. */
export function AuthRoute() {
  const [snapshot, setSnapshot] = useState<CookieSnapshot>();
  const [error, setError] = useState<string>();
  const [isLoading, setIsLoading] = useState(true);
  const [testResult, setTestResult] = useState<string>();

  async function load() {
    setIsLoading(true);
    setError(undefined);
    try {
      setSnapshot(await readCookies());
    } catch (failure) {
      setError(textOf(failure));
    } finally {
      setIsLoading(false);
    }
  }

  useEffect(() => {
    void load();
  }, []);

  return (
    <PageContent>
      <Box flexDirection="row" gap="between-sm">
        <Button content="Read again" color="secondary" size="small" isLoading={isLoading} onPress={() => void load()} />
        <Button
          content="Test the cookie stores"
          color="secondary"
          size="small"
          onPress={async () => setTestResult(await testCookieStores())}
        />
      </Box>
      {testResult && (
        <Card layout="dense">
          <Heading.Xxs>Write and read</Heading.Xxs>
          <Body.Xs mode="mono" selectable>
            {testResult}
          </Body.Xs>
        </Card>
      )}
      {error && <ErrorState title={error} onRetry={() => void load()} isRetrying={isLoading} error={undefined} />}
      {snapshot ? <Snapshot {...snapshot} /> : !error && <LoadingRowGroup />}
      <AuthTrace />
    </PageContent>
  );
}
