import { Page } from '@kit/screen/Page';
import { CreditBoost } from '../parts/CreditBoost';

export default function CreditBoostModalScreen() {
  return (
    <Page title="Credit Boost" leave="close">
      <CreditBoost />
    </Page>
  );
}
