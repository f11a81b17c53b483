import { Box } from '@kit/styles/Box';
import { EquinoxProfileCard } from '../EquinoxProfileCard';
import { WithinEquinoxFlow } from '../flow/EquinoxFlowProvider';
import { EquinoxActionTiles } from '../landing/EquinoxActionTiles';
import { EquinoxPromotion } from '../promo';

/** What the wallet shows under the gym's card. */
export default function EquinoxWalletContent() {
  return (
    <WithinEquinoxFlow mountManageSheet={false}>
      <Box gap="between-xl">
        <EquinoxActionTiles />
        <EquinoxProfileCard />
        <EquinoxPromotion />
      </Box>
    </WithinEquinoxFlow>
  );
}
