import { CreditRows } from '@app/shared/loyalty/CreditRows';
import { useAvaliableCredits } from '@core/features/loyalty-credits/hooks';
import { CREDIT_SEGMENT_OPTIONS, credit_strings } from '@core/features/loyalty-credits/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { useState } from 'react';

/** All of the member's credits, available or past. */
export default function YourCreditsScreen() {
  const { navigateTo } = useZelkNavigation();
  const [segment, setSegment] = useState(0);
  const credits = useAvaliableCredits();
  const showsAvailable = CREDIT_SEGMENT_OPTIONS[segment] === credit_strings.AVAILABLE;
  const shown = showsAvailable ? 'unredeemed' : 'redeemed';
  return (
    <Page title={credit_strings.YOUR_CREDITS}>
      <ButtonSegmented
        choices={2}
        position={segment}
        onPositionChange={setSegment}
        segmentContent={CREDIT_SEGMENT_OPTIONS}
        accessibilityLabel="Credits to show"
      />
      <SearchCount search={shown} count={credits.isLoading || credits.error ? undefined : credits[shown].length} />
      <CreditRows show={shown} />
      {showsAvailable && !credits.isLoading && (
        <RowGroup>
          <LinkRow
            icon="fork-knife-regular"
            title="Neighborhood credits"
            note="For restaurants and other nearby spots"
            onPress={() => navigateTo('AvailableCreditsList')}
          />
          <LinkRow
            icon="dumbell-regular"
            title="Class credits"
            note="For fitness classes near you"
            onPress={() => navigateTo('FitnessCredits')}
          />
        </RowGroup>
      )}
    </Page>
  );
}
