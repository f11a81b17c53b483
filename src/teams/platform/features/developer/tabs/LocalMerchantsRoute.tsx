import { PageContent } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';

export function LocalMerchantsRoute() {
  return (
    <PageContent>
      <Secondary.Sm>No development screens available.</Secondary.Sm>
    </PageContent>
  );
}
