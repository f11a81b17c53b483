import type { SelectedStudio } from '@core/features/fitness/partner-classes';
import { ModalSelect } from '@kit/controls/older/ModalSelect';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';

const PADDING_AND_CARET = 48;

interface Region {
  id: string;
  name: string;
}

interface Studio {
  id: string;
  /** With its distance. */
  name: string;
  labelName: string;
}

interface PickerProps<Option> {
  options: readonly Option[];
  value?: string;
  onChange: (id: string) => void;
}

export const RegionModalSelect = ({ options, value, onChange }: PickerProps<Region>) => (
  <ModalSelect
    accessibilityLabel="Area"
    options={options.map(({ id, name }) => ({ id, label: name }))}
    value={value}
    onChange={(id) => onChange(String(id))}
  />
);

/** "Equinox Parkside • 0.8 mi" as "Parkside • 0.8 mi". A studio that has only the brand's name keeps it. */
function withoutBrand(name: string, brandName: string) {
  const rest = name.startsWith(`${brandName} `) ? name.slice(brandName.length + 1) : name;
  return rest.startsWith('•') ? name : rest;
}

/** Half a screen's width has no room for the brand, which the page names, and the distance shows only in the list. */
export const LocationModalSelect = ({
  options,
  value,
  onChange,
  brandName,
}: PickerProps<Studio> & { brandName: string }) => (
  <ModalSelect
    accessibilityLabel="Studio"
    disabled={options.length === 0}
    options={options.map(({ id, name, labelName }) => ({
      id,
      label: withoutBrand(id === value ? labelName : name, brandName),
    }))}
    value={value}
    onChange={(id) => onChange(String(id))}
  />
);

interface Props {
  regions: readonly Region[];
  studios: readonly Studio[];
  brandName: string;
  selected: SelectedStudio;
  onSelect: (selected: SelectedStudio) => void;
}

/** The region and the studio, side by side. A brand without regions has only the second. */
export const FitnessLocationWrapper = ({ regions, studios, brandName, selected, onSelect }: Props) => {
  const column = useTextColumn(PADDING_AND_CARET);
  return (
    <View style={styles.pickers}>
      {regions.length > 0 && (
        <View style={column}>
          <RegionModalSelect
            options={regions}
            value={selected.selectedRegionId}
            // Chosen once more, an area keeps its studio.
            onChange={(id) => id !== selected.selectedRegionId && onSelect({ selectedRegionId: id })}
          />
        </View>
      )}
      <View style={column}>
        <LocationModalSelect
          options={studios}
          brandName={brandName}
          value={selected.selectedStudioId}
          onChange={(selectedStudioId) => onSelect({ ...selected, selectedStudioId })}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  pickers: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 20 },
});
