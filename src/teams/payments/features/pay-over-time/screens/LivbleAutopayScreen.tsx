import { selectResidentUnit } from '@core/features/residence/selectors';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { trackScreen } from '@core/services/analytics/product-analytics';
import { buildTruncatedUnitName } from '@core/services/format/names';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useIsLivbleOn, useLivbleAccount } from '../eligibility';
import { LivblePaymentWidgetBlock, useLivblePlan } from '../livble/LivbleServicingBlock';
import { PARTNER_ICONS, PartnerLogo } from '../parts/PartnerLogo';

const NAME_LIMIT = 40;
const NOT_LOADED = 'We couldn’t load your plan';

function ActiveAutopayCard() {
  const unit = useSelector(selectResidentUnit);
  const name = useLivblePlan()?.isForCurrentHome
    ? buildTruncatedUnitName(unit?.propertyName, unit?.name, NAME_LIMIT)
    : 'Another home';
  return (
    <RowGroup title={name}>
      <ItemRow
        leading={<PartnerLogo provider="livble" />}
        title="Autopay is on"
        note="Livble collects each payment on its due date."
      />
    </RowGroup>
  );
}

export default function LivbleAutopayScreen() {
  const isOn = useIsLivbleOn();
  const account = useLivbleAccount();
  // The plan says whether it is for the current home, which nothing has loaded after a link or a reload.
  const home = useLoadedHome();
  const homeQuery = { isError: home.status === 'failed', error: home.error, refetch: home.retry };
  const hasPlan = useLivblePlan() !== undefined;
  useEffect(() => void trackScreen('Livble autopay'), []);
  const noPlan =
    account.data?.livbleTenantStatus === 'SERVICING_RENT' ? (
      <ErrorState title={NOT_LOADED} onRetry={account.refetch} error={undefined} />
    ) : (
      <EmptyState
        icon={PARTNER_ICONS.livble}
        title="No active plan"
        text="When you split rent with Livble, your payments will show up here."
      />
    );
  return (
    <Page title="Livble autopay">
      {isOn ? (
        <QueryView
          query={home.status === 'loaded' ? account : homeQuery}
          errorTitle={NOT_LOADED}
          empty={noPlan}
          isEmpty={() => !hasPlan}
        >
          {() => (
            <>
              <ActiveAutopayCard />
              <LivblePaymentWidgetBlock />
            </>
          )}
        </QueryView>
      ) : (
        noPlan
      )}
    </Page>
  );
}
