import type { Country } from '@core/services/format/countries';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

interface Props {
  country: Country;
  isDisabled: boolean;
  onChange: (country: Country) => void;
}

export function BillingCountryRow({ country, isDisabled, onChange }: Props) {
  const { navigateTo } = useZelkNavigation();
  return (
    <InteractiveRow
      middle={
        <Box>
          <Secondary.Xs>Billing country</Secondary.Xs>
          <Strong.Xs>{country.label}</Strong.Xs>
        </Box>
      }
      trailing={<Caret />}
      isDisabled={isDisabled}
      onPress={() => navigateTo('SelectCountry', { selectedCountry: country, onChangeCountry: onChange })}
    />
  );
}
