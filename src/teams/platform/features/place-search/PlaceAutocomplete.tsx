import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { fetchAddressPredictions } from '@core/features/places/requests';
import type { AddressPrediction } from '@core/features/places/types';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { describePrediction } from './describe';
import { PlaceSearchField, type PlaceSearchFieldProps } from './PlaceSearchField';

const DEBOUNCE_MS = 500;

export function AddressListItem({ prediction, onPress }: { prediction: AddressPrediction; onPress: () => void }) {
  const { title, subtitle } = describePrediction(prediction);
  return <ItemRow icon="map-pin-regular" title={title} note={subtitle || undefined} onPress={onPress} />;
}

/** The provider's terms ask for this under its results. */
export const PlacesAttribution = () => (
  <Secondary.Xs style={{ alignSelf: 'flex-end', paddingVertical: 8 }}>Powered by Google</Secondary.Xs>
);

type FieldProps = PlaceSearchFieldProps<AddressPrediction>;

interface Props
  extends Pick<FieldProps, 'onSelect' | 'onEdit' | 'initialText' | 'autoFocus' | 'idleContent' | 'testID'> {
  label?: string;
  /** The margin on both sides of the results. */
  resultsMargin?: number;
}

/** The address search. Hand the choice to `useAddressLookUp`. */
export function PlaceAutocomplete({ label = 'Address', resultsMargin = 0, ...props }: Props) {
  const { appUsePlacesAutocomplete, appUseV2AddressAutocomplete } = useFeatureFlags();
  return (
    <PlaceSearchField
      {...props}
      label={label}
      search={(text, sessionToken) =>
        fetchAddressPredictions(text, sessionToken, { appUsePlacesAutocomplete, appUseV2AddressAutocomplete })
      }
      debounceMs={DEBOUNCE_MS}
      describe={describePrediction}
      renderPlace={(prediction, select) => <AddressListItem prediction={prediction} onPress={select} />}
      footer={<PlacesAttribution />}
      resultsStyle={{ marginHorizontal: resultsMargin }}
    />
  );
}
