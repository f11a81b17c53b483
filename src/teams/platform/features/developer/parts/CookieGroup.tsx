import { Button } from '@kit/controls/buttons/Button';
import { RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showInfoBanner } from '@kit/toasts/banners';
import { Body, Label } from '@kit/typography/families';
import { copyText } from '@platform/clipboard';
import type { Cookie, CookieMap } from '@platform/cookies/types';
import { orTell } from '../../../parts/developer/tell-failure';
import { describeCookie, maskSecret } from '../secrets';

function CookieRow({ cookie }: { cookie: Cookie }) {
  const value = maskSecret(cookie.value);
  const details = describeCookie(cookie);
  const copy = () =>
    orTell('Error', async () => {
      await copyText(`${cookie.name}=${value}`);
      showInfoBanner('Copied', 'The value stays masked.');
    });
  return (
    <Box py="padding-xl" gap="between-2xs">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="between-sm">
        <Label.Sm mode="mono" weight="emphasis" color="action/foreground/content/primary" style={{ flexShrink: 1 }}>
          {cookie.name}
        </Label.Sm>
        <Button
          content="Copy"
          color="secondary"
          size="XS"
          accessibilityLabel={`Copy ${cookie.name}`}
          onPress={() => void copy()}
        />
      </Box>
      <Body.Xs mode="mono" numberOfLines={1}>
        {value}
      </Body.Xs>
      {details !== '' && <Secondary.Xs mode="mono">{details}</Secondary.Xs>}
    </Box>
  );
}

export function CookieGroup({ title, cookies }: { title: string; cookies: CookieMap }) {
  const records = Object.values(cookies);
  return (
    <RowGroup title={title}>
      {records.length === 0 ? (
        <Box py="padding-3xl">
          <Secondary.Sm>No cookies here.</Secondary.Sm>
        </Box>
      ) : (
        records.map((cookie) => <CookieRow key={cookie.name} cookie={cookie} />)
      )}
    </RowGroup>
  );
}
