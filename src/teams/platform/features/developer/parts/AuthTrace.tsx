import { Button } from '@kit/controls/buttons/Button';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { shareText } from '@platform/share';
import { useState } from 'react';
import { orTell } from '../../../parts/developer/tell-failure';
import { clearAuthTrace, getAuthTrace, isAuthTraceEnabled, setAuthTraceEnabled } from '../../session/auth-trace';

const SHOWN = 20;

/** The session's journal. It holds names and lengths, never a value. */
export function AuthTrace() {
  const [isOn, setIsOn] = useState(isAuthTraceEnabled);
  const [{ stored }, setTrace] = useState(getAuthTrace);
  const readAgain = () => setTrace(getAuthTrace());
  const share = () =>
    shareText({ title: 'Auth trace', text: JSON.stringify(stored, null, 2), fileName: 'auth-trace.json' });

  function change(next: boolean) {
    setAuthTraceEnabled(next);
    setIsOn(next);
    readAgain();
  }

  function clear() {
    clearAuthTrace();
    readAgain();
  }

  return (
    <RowGroup title="Session journal">
      <SwitchRow title="Auth trace" note="Logs how the session is renewed" isOn={isOn} onChange={change} />
      {isOn && (
        <Box py="padding-3xl" gap="between-sm">
          {stored.length === 0 ? (
            <Secondary.Sm>Nothing has happened yet.</Secondary.Sm>
          ) : (
            stored.slice(-SHOWN).map(({ ts, tag, data }, place) => (
              <Body.Xs key={place} mode="mono">
                {`${ts.slice(11, 19)} ${tag} ${JSON.stringify(data)}`}
              </Body.Xs>
            ))
          )}
          <Box flexDirection="row" gap="between-sm">
            <Button content="Refresh" color="secondary" size="small" onPress={readAgain} />
            <Button content="Share" color="secondary" size="small" onPress={() => void orTell('Error', share)} />
            <Button content="Clear" color="secondary" size="small" onPress={clear} />
          </Box>
        </Box>
      )}
    </RowGroup>
  );
}
