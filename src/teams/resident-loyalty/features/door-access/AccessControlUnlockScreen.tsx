import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { doorKit } from '@platform/door-keys';
import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ResidentPage } from '../../parts/service-page';
import { useDoorKeys } from './use-door-keys';

/** Doors lock again by themselves, so the screen doesn't call one unlocked for long. */
const UNLOCKED_MS = 10_000;

const PHASE_TEXTS = {
  idle: 'Stand near the door, then tap Unlock.',
  scanning: 'Looking for the door…',
  unlocked: 'Unlocked. Come on in.',
  failed: 'The door didn’t respond. Move closer and try again.',
};

function PhaseIconTile({ phase }: { phase: keyof typeof PHASE_TEXTS }) {
  if (phase !== 'scanning')
    return <Thumbnail size="2xl" hasHighlight icon={phase === 'unlocked' ? 'door-open-regular' : 'door-regular'} />;
  return (
    <Box bg="element/background/container" radius="radius-lg" style={[styles.centered, styles.spinner]}>
      <ActivityIndicator accessibilityLabel="Unlocking" />
    </Box>
  );
}

function Unlock({ credentialId }: { credentialId: string }) {
  const { navigation } = useZelkNavigation();
  const query = useDoorKeys();
  const [phase, setPhase] = useState<keyof typeof PHASE_TEXTS>('idle');
  const key = query.currentData?.find(({ id }) => id === credentialId);
  useEffect(() => {
    if (phase !== 'unlocked') return;
    const timer = setTimeout(() => setPhase('idle'), UNLOCKED_MS);
    return () => clearTimeout(timer);
  }, [phase]);
  async function unlock() {
    setPhase('scanning');
    const result = await doorKit.unlock(credentialId).catch(() => 'failed' as const);
    setPhase(result === 'canceled' ? 'idle' : result);
  }
  return (
    <Page
      title="Doors"
      footer={
        key && (
          <Button behavior="fill" size="large" content="Unlock" isLoading={phase === 'scanning'} onPress={unlock} />
        )
      }
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your keys"
        isEmpty={() => !key}
        empty={
          <EmptyState
            icon="key-regular"
            title="This key isn’t on your phone"
            action={{
              label: 'Choose another door',
              onPress: () => navigation.dispatch(StackActions.popTo('AccessControl')),
            }}
          />
        }
      >
        {() => (
          <Box flex={1} gap="between-md" style={styles.centered}>
            <PhaseIconTile phase={phase} />
            <Heading.Lg style={styles.text}>{key?.name}</Heading.Lg>
            <Secondary.Md aria-live="polite" style={styles.text}>
              {PHASE_TEXTS[phase]}
            </Secondary.Md>
          </Box>
        )}
      </QueryView>
    </Page>
  );
}

export default function AccessControlUnlockScreen({ route }: ScreenProps<'AccessControlUnlock'>) {
  return (
    <ResidentPage>
      <Unlock credentialId={route.params.credentialId} />
    </ResidentPage>
  );
}

const styles = StyleSheet.create({
  centered: { alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center' },
  spinner: { width: 80, height: 80 },
});
