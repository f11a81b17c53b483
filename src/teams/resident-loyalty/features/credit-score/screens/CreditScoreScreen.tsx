import { Page } from '@kit/screen/Page';
import { CreditScore } from '../parts/CreditScore';

export default function CreditScoreScreen() {
  return (
    <Page title="FICO® Score 9" leave="close">
      <CreditScore creditOnly />
    </Page>
  );
}
