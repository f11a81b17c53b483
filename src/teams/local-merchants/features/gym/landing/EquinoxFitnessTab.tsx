import { PageContent } from '@kit/screen/Page';
import EquinoxLanding from './EquinoxLanding';

/** The gym partner's tab beside the classes of all studios. */
export default function EquinoxFitnessTab() {
  return (
    <PageContent>
      <EquinoxLanding />
    </PageContent>
  );
}
