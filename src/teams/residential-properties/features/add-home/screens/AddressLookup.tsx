import { HomeTheme } from '@app/shared/home/HomeTheme';
import { PlaceAutocomplete } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectIsPropertyInfoLoading } from '@core/features/ui/state';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { getPropertyInfo } from '../requests';

/** A loan is connected to a home, so owners start with the address too. */
const MortgageConnectBanner = ({ onClaim }: { onClaim: () => void }) => (
  <RowGroup>
    <ItemRow
      icon="house-dollar-coin-regular"
      title="Own your home?"
      note="Add its address, then connect your mortgage"
    />
    <LinkRow icon="bank-regular" title="Mortgage with UWM?" note="Access your loan and pay it here" onPress={onClaim} />
  </RowGroup>
);

export default function AddressLookupScreen() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isLoading = useSelector(selectIsPropertyInfoLoading);
  const [place, setPlace] = useState<{ placeId: string; sessionToken: string }>();

  async function lookUp(chosen = place) {
    if (!chosen || isLoading) return;
    setPlace(chosen);
    void trackEvent('Select home address');
    const isFound = await dispatch(getPropertyInfo(chosen)).unwrap();
    if (isFound && navigation.isFocused()) navigateTo('AddUnit');
  }

  return (
    <HomeTheme>
      <Page
        testID="address-lookup"
        heading="Where do you live?"
        description="Enter your street address. We’ll ask for your unit next."
        footer={
          <Button
            content="Continue"
            size="large"
            behavior="fill"
            offReason={!place && 'Choose your address'}
            isLoading={isLoading}
            onPress={() => void lookUp()}
          />
        }
      >
        <PlaceAutocomplete
          autoFocus
          onEdit={() => setPlace(undefined)}
          onSelect={({ place_id }, sessionToken) => void lookUp({ placeId: place_id, sessionToken })}
        />
        <MortgageConnectBanner onClaim={() => navigateTo('MortgageClaim')} />
      </Page>
    </HomeTheme>
  );
}
