import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useTask } from '@app/shared/tasks/use-task';
import { formatHome } from '@core/features/residence/address';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import type { BuildingInfo } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { connectOONUnit, connectToUnitV2 } from '@core/features/unit-connection/actions';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useStayingPayments } from '../../../parts/home-switch';
import { AddressCard } from '../parts/AddressCard';
import { OONDisclaimer } from '../parts/OONDisclaimer';
import { WithBuilding } from '../parts/WithBuilding';
import { addressOf, findUnit, isOutsideHomeAt, writeOutHome } from '../rules';
import { useFinishStep } from '../use-finish-step';

interface SwitchSheetProps {
  show: boolean;
  currentAddress: string;
  onConfirm: () => void;
  onClose: () => void;
}

function UnitSwitchConfirmationSheet({ show, currentAddress, onConfirm, onClose }: SwitchSheetProps) {
  const home = `${currentAddress || 'Any other home'} stays on your account, and you can switch back anytime.`;
  return (
    <ConfirmDialog
      show={show}
      title="Make this your current home?"
      text={[home, useStayingPayments()].filter(Boolean).join(' ')}
      action={{ label: 'Switch home', onPress: onConfirm }}
      onClose={onClose}
    />
  );
}

function Confirmation({ building, unitName }: { building: BuildingInfo; unitName?: string }) {
  const dispatch = useAppDispatch();
  const finish = useFinishStep();
  const { data: home, loading, loadAttempted, hasNone } = useSelector(selectPropertyUnit);
  const [isAsking, setAsking] = useState(false);
  const [refusal, setRefusal] = useState<string>();
  const { isRunning: isConnecting, run } = useTask('We couldn’t add this home. Please try again.');
  // As it was before the new home took the other's place.
  const [currentHome, setCurrentHome] = useState(home);
  if (!isConnecting && currentHome !== home) setCurrentHome(home);
  const unit = findUnit(building, unitName);

  /** A home that was added before keeps its landlord. */
  async function hasLandlord() {
    const loaded = await dispatch(getCurrentUnitAndDetails());
    return getCurrentUnitAndDetails.fulfilled.match(loaded) && Boolean(loaded.payload.landlord?.name);
  }

  async function connect() {
    setAsking(false);
    setRefusal(undefined);
    const result = unit
      ? await dispatch(connectToUnitV2({ unitUuid: unit.uuid, residentId: unit.residentId }))
      : await dispatch(connectOONUnit({ googlePlaceId: building.address?.place_id ?? '', unitName }));
    if (result.meta.requestStatus === 'fulfilled') {
      return finish(unit || (await hasLandlord()) ? 'AddressAdded' : 'ConfirmPM');
    }
    const message = getErrorMessage(result.payload, 'We couldn’t add this home. Please try again.');
    setRefusal(message);
    showErrorBanner(message);
  }

  const isCurrent = unit ? unit.uuid === currentHome?.uuid : isOutsideHomeAt(building, unitName, currentHome);
  // Nobody switches homes unasked because theirs couldn’t be loaded.
  const mayHaveOther = currentHome ? !isCurrent : loadAttempted && !hasNone;
  return (
    <Page
      testID="confirm-address"
      heading="Is this your home?"
      footer={
        <>
          <ErrorText isTriedAgain={isConnecting}>{refusal}</ErrorText>
          <Button
            content="Confirm home"
            size="large"
            behavior="fill"
            // Nobody switches homes unasked because theirs hasn't loaded yet.
            isLoading={isConnecting || (!home && loading)}
            onPress={() => (mayHaveOther ? setAsking(true) : void run(connect))}
          />
        </>
      }
    >
      <AddressCard {...addressOf(building)} unitName={unitName} managerName={building.propertyManagerName} />
      {!building.inNetwork && <OONDisclaimer home={writeOutHome(building, unitName)} />}
      <UnitSwitchConfirmationSheet
        show={isAsking}
        currentAddress={formatHome(currentHome?.lineOne, currentHome?.name)}
        onConfirm={() => void run(connect)}
        onClose={() => setAsking(false)}
      />
    </Page>
  );
}

export default function ConfirmAddressScreen({ route }: ScreenProps<'ConfirmAddress'>) {
  return (
    <WithBuilding>{(building) => <Confirmation building={building} unitName={route.params?.unitName} />}</WithBuilding>
  );
}
