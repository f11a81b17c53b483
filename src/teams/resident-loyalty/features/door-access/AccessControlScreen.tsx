import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { ServicePage } from '../../parts/service-page';
import { useDoorKeys } from './use-door-keys';

function Keys() {
  const { navigateTo } = useZelkNavigation();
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
            {keys.map(({ id, name, errors }) => (
              <LinkRow
                key={id}
                icon="key-regular"
                title={name}
                note={errors.length > 0 ? 'Getting your key ready' : 'Ready to unlock'}
                isDisabled={errors.length > 0}
                onPress={() => navigateTo('AccessControlUnlock', { credentialId: id })}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

export default function AccessControlScreen() {
  return (
    <ServicePage service="ACCESS_CONTROL">
      <Keys />
    </ServicePage>
  );
}
