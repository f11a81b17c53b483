import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import type { Credential } from '@platform/door-keys';
import { ResidentPage } from '../../parts/service-page';
import { useDoorKeys } from './use-door-keys';

function KeyCard({ credential: { id, name, errors } }: { credential: Credential }) {
  const { navigateTo } = useZelkNavigation();
  const isAwaited = errors.every(({ type }) => type === 'awaitingLocalCredential');
  const problem = isAwaited ? 'Getting your key ready' : 'This key isn’t working. Ask your front desk.';
  return (
    <LinkRow
      icon="key-regular"
      title={name}
      note={errors.length > 0 ? problem : 'Ready to unlock'}
      isDisabled={errors.length > 0}
      onPress={() => navigateTo('AccessControlUnlock', { credentialId: id })}
    />
  );
}

function Keys() {
  return (
    <Page title="Doors">
      <QueryView
        query={useDoorKeys()}
        errorTitle="We couldn’t load your keys"
        empty={
          <EmptyState
            icon="key-regular"
            title="No keys on this phone yet"
            text="Ask your front desk to set up phone access."
          />
        }
      >
        {(keys) => (
          <RowGroup>
            {keys.map((key) => (
              <KeyCard key={key.id} credential={key} />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

export default function AccessControlScreen() {
  return (
    <ResidentPage>
      <Keys />
    </ResidentPage>
  );
}
