import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { LocationMiniMap } from '@app/shared/maps/LocationMiniMap';
import { openMapsWithLocation } from '@app/shared/merchant/links';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { pharmacyLog } from '@core/features/pharmacy/events';
import type { PartnerPharmacy } from '@core/features/pharmacy/types';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { ClickEventName, ComponentName } from '../events';
import { PRESCRIPTIONS_URL } from '../partner-links';
import { HipaaConsentSheet } from '../parts/HipaaConsentSheet';
import { HipaaOptOutModal } from '../parts/HipaaOptOutModal';
import { useGetHipaaAuthorizationQuery } from '../requests';
import { usePharmacies } from '../state';
import { usePrescriptionTransfer } from '../use-prescription-transfer';

const click = (name: string) => pharmacyLog(ComponentName.MyPharmacySection).click(name);

function NearestPharmacy({ pharmacy }: { pharmacy: PartnerPharmacy }) {
  const { name, address, latitude, longitude, distanceMiles } = pharmacy;
  function openDirections() {
    click(ClickEventName.MapPressed);
    openMapsWithLocation(latitude, longitude, name);
  }
  return (
    <LocationMiniMap
      coordinate={{ latitude, longitude }}
      icon="pill-bottle-fill"
      address={[`${name}, ${address}`, distanceMiles !== undefined && `${distanceMiles} mi`]
        .filter(Boolean)
        .join(' · ')}
      onPress={openDirections}
    />
  );
}

function PrescriptionRewardsRow() {
  const { currentData, isError, refetch } = useGetHipaaAuthorizationQuery();
  const consentSheet = useZelkSheet();
  const [isOptingOut, setIsOptingOut] = useState(false);
  const isAuthorized = currentData?.isAuthorized === true;

  function toggle(isOn: boolean) {
    click(ClickEventName.RxTogglePressed);
    if (isOn) consentSheet.open();
    else setIsOptingOut(true);
  }

  if (isError && !currentData) {
    return (
      <ItemRow
        icon="coins-regular"
        title="Prescription rewards"
        note="We couldn’t check if they’re on."
        trailing={<RetryButton size="small" color="secondary" onRetry={refetch} />}
      />
    );
  }
  return (
    <>
      <SwitchRow
        icon="coins-regular"
        title="Earn points on prescriptions"
        isOn={isAuthorized}
        isDisabled={!currentData}
        onChange={toggle}
      />
      <HipaaConsentSheet sheet={consentSheet} />
      <HipaaOptOutModal isOpen={isOptingOut} onClose={() => setIsOptingOut(false)} />
    </>
  );
}

function MyPharmacy({ actions = [] }: { actions?: { id: string; label: string }[] }) {
  const { navigateTo } = useZelkNavigation();
  const { openTransfer, isOpening } = usePrescriptionTransfer();

  function transfer() {
    click(ClickEventName.TransferPrescriptionPressed);
    void openTransfer();
  }

  function shop() {
    click(ClickEventName.ShopPressed);
    navigateTo('AutomaticHealthcareSavingsReimbursements');
  }

  const onPress: Record<string, () => void> = { fillRx: transfer, manageRx: () => void openLink(PRESCRIPTIONS_URL) };
  return (
    <Box gap="between-md">
      <QueryView
        query={usePharmacies()}
        errorTitle="We couldn’t find your pharmacy"
        loading={
          <LoadingState label="Finding your pharmacy">
            <Skeleton height={160} borderRadius={16} />
          </LoadingState>
        }
        empty={
          <EmptyState
            icon="map-pin-regular"
            title="No Walgreens near you yet"
            text="You can still transfer prescriptions."
          />
        }
      >
        {([nearest]) => nearest && <NearestPharmacy pharmacy={nearest} />}
      </QueryView>
      <ButtonRow>
        {actions.map(({ id, label }, index) => (
          <Button
            key={id}
            content={label}
            color={index === 0 ? 'context' : 'secondary'}
            behavior="fill"
            isLoading={id === 'fillRx' && isOpening}
            onPress={onPress[id]}
          />
        ))}
      </ButtonRow>
      <RowGroup>
        <PrescriptionRewardsRow />
        <LinkRow
          icon="arrows-clockwise-regular"
          title="Order again"
          note="Restock HSA/FSA-eligible items"
          onPress={shop}
        />
        <LinkRow icon="gift-regular" title="Pharmacy benefits" onPress={() => navigateTo('Pharmacy')} />
      </RowGroup>
    </Box>
  );
}

const INVITATION = {
  title: 'Set up your pharmacy',
  text: 'Sign in to fill prescriptions, order again and earn points.',
};

/** On the pharmacy category's page. */
export default function MyPharmacySection({ config: { content } }: CategorySectionProps) {
  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <Box gap="between-md">
        <Heading.Sm>{content?.title}</Heading.Sm>
        <MembersOnly invitation={INVITATION}>
          <MyPharmacy actions={content?.actions} />
        </MembersOnly>
      </Box>
    </ThemeProvider>
  );
}
