import type { SelectedStudio } from '@core/features/fitness/partner-classes';
import { ModalSelect } from '@kit/controls/older/ModalSelect';
import { StyleSheet, View } from 'react-native';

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

/** Half a screen's width has no room for the distance, so only the list names it. */
export const LocationModalSelect = ({ options, value, onChange }: PickerProps<Studio>) => (
  <ModalSelect
    accessibilityLabel="Studio"
    options={options.map(({ id, name, labelName }) => ({ id, label: id === value ? labelName : name }))}
    value={value}
    onChange={(id) => onChange(String(id))}
  />
);

interface Props {
  regions: readonly Region[];
  studios: readonly Studio[];
  selected: SelectedStudio;
  onSelect: (selected: SelectedStudio) => void;
}

/** The region and the studio, side by side. */
export const FitnessLocationWrapper = ({ regions, studios, selected, onSelect }: Props) => (
  <View style={styles.pickers}>
    <View style={styles.picker}>
      <RegionModalSelect
        options={regions}
        value={selected.selectedRegionId}
        onChange={(selectedRegionId) => onSelect({ selectedRegionId })}
      />
    </View>
    <View style={styles.picker}>
      <LocationModalSelect
        options={studios}
        value={selected.selectedStudioId}
        onChange={(selectedStudioId) => onSelect({ ...selected, selectedStudioId })}
      />
    </View>
  </View>
);

const styles = StyleSheet.create({
  pickers: { flexDirection: 'row', gap: 8, paddingHorizontal: 20 },
  picker: { flex: 1, minWidth: 0 },
});
