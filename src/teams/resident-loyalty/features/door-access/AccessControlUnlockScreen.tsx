import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { doorKit } from '@platform/door-keys';
import { useState } from 'react';
import { ServicePage } from '../../parts/service-page';
import { useDoorKeys } from './use-door-keys';

const PHASE_TEXTS = {
  canceled: 'Stand near the door, then tap Unlock.',
  scanning: 'Looking for the door…',
  unlocked: 'Unlocked. Come on in.',
  failed: 'The door didn’t respond. Move closer and try again.',
};

function Unlock({ credentialId }: { credentialId: string }) {
  const query = useDoorKeys();
  const [phase, setPhase] = useState<keyof typeof PHASE_TEXTS>('canceled');
  const key = query.currentData?.find(({ id }) => id === credentialId);
  async function unlock() {
    setPhase('scanning');
    setPhase(await doorKit.unlock(credentialId).catch(() => 'failed' as const));
  }
  return (
    <Page
      title="Doors"
      footer={key && <Button behavior="fill" content="Unlock" isLoading={phase === 'scanning'} onPress={unlock} />}
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your keys"
        isEmpty={() => !key}
        empty={
          <EmptyState icon="key-regular" title="This key isn’t on your phone" text="Go back and choose another door." />
        }
      >
        {() => (
          <Box aria-live="polite">
            <EmptyState
              icon={phase === 'unlocked' ? 'door-open-regular' : 'door-regular'}
              title={key?.name ?? ''}
              text={PHASE_TEXTS[phase]}
            />
          </Box>
        )}
      </QueryView>
    </Page>
  );
}

export default function AccessControlUnlockScreen({ route }: ScreenProps<'AccessControlUnlock'>) {
  return (
    <ServicePage service="ACCESS_CONTROL">
      <Unlock credentialId={route.params.credentialId} />
    </ServicePage>
  );
}
