import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { LoadingRowGroup } from '@kit/screen/loading';
import { type ReactNode, Suspense } from 'react';
import { useSelector } from 'react-redux';

const MyHome = lazyPart(() => import('@app/teams/resident-loyalty/features/my-home/MyHome'));

const PAGES = [TabIds.PAY_RENT, TabIds.MY_HOME];

/** Switches between the payment page (`children`) and My Home. The payment page also loads or asks for the home. */
export function RentPages({ children }: { children: ReactNode }) {
  const { navigation } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  const isMyHome = useRouteParams<'RentHome'>()?.deepLinkTabId === TabIds.MY_HOME;
  return (
    <>
      {home && (
        <ButtonSegmented
          accessibilityLabel="Page"
          choices={2}
          size="small"
          segmentContent={[home.isMortgage ? 'Mortgage' : 'Rent', 'My Home']}
          position={isMyHome ? 1 : 0}
          onPositionChange={(position) => navigation.setParams({ deepLinkTabId: PAGES[position] })}
        />
      )}
      {home && isMyHome ? (
        <Suspense fallback={<LoadingRowGroup />}>
          <MyHome home={home} />
        </Suspense>
      ) : (
        children
      )}
    </>
  );
}
