import { HomeTheme } from '@app/shared/home/HomeTheme';
import { PlaceAutocomplete } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectIsPropertyInfoLoading } from '@core/features/ui/state';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getPropertyInfo } from '../requests';

/** A loan is connected to a home, so owners start with the address too. */
const MortgageConnectBanner = ({ onClaim }: { onClaim: () => void }) => (
  <Box gap="between-sm">
    <SectionHeading title="Own your home?" />
    <Secondary.Sm>Add its address, then connect your mortgage.</Secondary.Sm>
    <RowGroup>
      <LinkRow
        icon="bank-regular"
        title="Mortgage with UWM?"
        note="Access your loan and pay it here"
        onPress={onClaim}
      />
    </RowGroup>
  </Box>
);

interface Place {
  placeId: string;
  sessionToken: string;
}

export default function AddressLookupScreen() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isLoading = useSelector(selectIsPropertyInfoLoading);
  // The last step asks before it replaces the current home.
  useCurrentUnit();
  const [place, setPlace] = useState<Place>();
  const latest = useRef<Place>(undefined);

  function choose(chosen?: Place) {
    latest.current = chosen;
    setPlace(chosen);
  }

  /** One at a time: the building that is found last is the one that the next steps show. */
  async function lookUp() {
    const asked = latest.current;
    if (!asked || isLoading) return;
    void trackEvent('Select home address');
    const isFound = await dispatch(getPropertyInfo(asked)).unwrap();
    // The member chose another address meanwhile.
    if (latest.current !== asked) return lookUp();
    if (isFound && navigation.isFocused()) navigateTo('AddUnit');
  }

  return (
    <HomeTheme>
      <Page
        testID="address-lookup"
        heading="Where do you live?"
        description="Enter your street address. We’ll ask for your unit next."
        footer={
          // A choice leads on by itself. Whoever reached for a button then would hit the next step's.
          place && (
            <Button
              content="Continue"
              size="large"
              behavior="fill"
              isLoading={isLoading}
              onPress={() => void lookUp()}
            />
          )
        }
      >
        <PlaceAutocomplete
          autoFocus
          onEdit={() => choose(undefined)}
          onSelect={({ place_id }, sessionToken) => {
            choose({ placeId: place_id, sessionToken });
            void lookUp();
          }}
        />
        <MortgageConnectBanner onClaim={() => navigateTo('MortgageClaim')} />
      </Page>
    </HomeTheme>
  );
}
