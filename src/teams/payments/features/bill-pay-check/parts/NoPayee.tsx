import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';

export function NoPayee({ title }: { title: string }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page title={title}>
      <EmptyState
        icon="mailbox-regular"
        title="Where should we mail your check?"
        text="Add the payee’s name and mailing address first."
        action={{ label: 'Add check details', onPress: () => navigateTo('BillPayCheckPayable') }}
      />
    </Page>
  );
}
