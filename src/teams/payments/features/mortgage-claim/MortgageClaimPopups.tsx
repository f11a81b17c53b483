import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectUnitConnection, setPendingOonUnits } from '@core/features/unit-connection/state';
import { lazyPart, untilLoaded } from '@core/services/navigation/lazy-screen';
import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { useMortgageClaimFailurePreview } from './use-claim-status';

const MortgageOonConnectionPopup = lazyPart(untilLoaded(() => import('./parts/MortgageOonConnectionPopup')));
const AddressLoanMatchPopup = lazyPart<{ googlePlaceId: string }>(
  untilLoaded(() => import('./parts/loan-match').then((module) => ({ default: module.AddressLoanMatchPopup }))),
);

/** The Rent tab's popups: a loan found at the current out-of-network home, and duplicates left by a claim. */
export function MortgageClaimPopups() {
  const dispatch = useAppDispatch();
  const home = useSelector(selectResidentUnit);
  const { pendingOonUnits } = useSelector(selectUnitConnection);
  const { status, showClaimFailurePreview } = useMortgageClaimFailurePreview();
  const canClaim = !status.isLoading && !status.isError && !status.isBlocked && !showClaimFailurePreview;
  const placeId = home && !home.inNetwork && !home.isMortgage ? home.googlePlaceId : undefined;
  return (
    <Suspense>
      {pendingOonUnits.length > 0 ? (
        <MortgageOonConnectionPopup units={pendingOonUnits} onComplete={() => dispatch(setPendingOonUnits([]))} />
      ) : (
        placeId && canClaim && <AddressLoanMatchPopup key={placeId} googlePlaceId={placeId} />
      )}
    </Suspense>
  );
}
