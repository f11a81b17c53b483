import { useTask } from '@app/shared/tasks/use-task';
import { Button } from '@kit/controls/buttons/Button';
import { RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { useState } from 'react';
import { orTell } from '../../../parts/developer/tell-failure';
import { getSeonFingerprint } from '../../security/fingerprint';
import { testProve } from '../prove-test';

interface TestProps {
  title: string;
  alertTitle: string;
  /** Gives what stays on the screen. */
  run: () => Promise<string | undefined>;
}

function SecurityTest({ title, alertTitle, run }: TestProps) {
  const { isRunning, run: runOnce } = useTask();
  const [result, setResult] = useState<string>();

  async function start() {
    await orTell(alertTitle, async () => setResult(await run()));
  }

  return (
    <Box py="padding-xl" gap="between-xs">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="between-md">
        <Label.Md style={{ flexShrink: 1 }}>{title}</Label.Md>
        <Button
          content="Test"
          accessibilityLabel={`Test ${title}`}
          color="secondary"
          size="small"
          isLoading={isRunning}
          onPress={() => void runOnce(start)}
        />
      </Box>
      {result && (
        <Body.Xs mode="mono" selectable>
          {result}
        </Body.Xs>
      )}
    </Box>
  );
}

async function handleTestSeonFingerprint() {
  const fingerprint = await getSeonFingerprint();
  showAlert(
    'Seon Fingerprint',
    fingerprint ? `Success!\n\nFingerprint: ${fingerprint.slice(0, 50)}...` : 'Failed to get fingerprint',
  );
  return fingerprint;
}

async function handleTestProveAuth() {
  const { answer, summary } = await testProve();
  showAlert('Prove Authentication', summary);
  return answer;
}

/** The partners that vouch for this device. */
export function SecuritySection() {
  return (
    <RowGroup title="Security">
      <SecurityTest title="Device fingerprint" alertTitle="Seon Error" run={handleTestSeonFingerprint} />
      <SecurityTest title="Carrier recognition" alertTitle="Prove Error" run={handleTestProveAuth} />
    </RowGroup>
  );
}
