import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { LowestDownPayment, MORTGAGE_OPTIONS } from '../constants';
import { formatRoundedDollars } from '../rules';
import { countFilters } from '../search';
import type { SearchArea } from '../types';
import {
  AddressSearchSheet,
  HomeFilters,
  MortgageOptimizationSheet,
  type PreferencesEditor,
  PriceInputSheet,
} from './search-sheets';
import { DropdownSelector, SelectorLabel, SelectorWrapper } from './selectors';

interface FilterItemProps {
  icon: IconToken;
  label: string;
  selected?: boolean;
  onPress: () => void;
}

export function FilterItem({ icon, label, selected = false, onPress }: FilterItemProps) {
  return (
    <PressTarget role="button" reach={4} onPress={onPress}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="between-xs"
        px="padding-xl"
        py="padding-md"
        radius="radius-max"
        bg="element/background/surface"
        borderColor={
          selected ? 'action/foreground/contour/outline-context' : 'element/foreground/contour/outline-alternate'
        }
        style={styles.pill}
      >
        <Icon token={icon} size="content-xs" />
        <Label.Sm>{label}</Label.Sm>
      </Box>
    </PressTarget>
  );
}

interface Props extends PreferencesEditor {
  area: SearchArea;
  onAreaChange: (area: SearchArea) => void;
  /** Puts the area and the budget in a bar of their own. Leave it off where the budget has a card. */
  showsBudget?: boolean;
}

export function MainTabFilters({ area, onAreaChange, showsBudget = false, ...editor }: Props) {
  const { open: openAddress, ...addressSheet } = useZelkSheet();
  const { open: openPrice, ...priceSheet } = useZelkSheet();
  const { open: openFilters, ...filtersSheet } = useZelkSheet();
  const { open: openOptimization, ...optimizationSheet } = useZelkSheet();
  const { maxPaymentAmount, mortgageOptimization } = editor.preferences;
  const count = countFilters(editor.preferences);
  return (
    <Box>
      {showsBudget && (
        <Box flexDirection="row" flexWrap="wrap" gap="between-sm" mb="between-2xs">
          <SelectorWrapper onPress={openAddress}>
            <SelectorLabel>{area.label}</SelectorLabel>
            <Icon token="magnifying-glass-regular" size="content-xs-h" />
          </SelectorWrapper>
          <DropdownSelector tertiary onPress={openPrice}>
            <SelectorLabel>{`Up to ${formatRoundedDollars(maxPaymentAmount)}`}</SelectorLabel>
          </DropdownSelector>
        </Box>
      )}
      <HorizontalScroller contentContainerStyle={styles.row}>
        {!showsBudget && <FilterItem icon="map-pin-regular" label={area.label} onPress={openAddress} />}
        <FilterItem
          icon="sliders-horizontal-regular"
          label={count > 0 ? `Filters (${count})` : 'Filters'}
          selected={count > 0}
          onPress={openFilters}
        />
        <FilterItem
          icon="percent-regular"
          label={MORTGAGE_OPTIONS[mortgageOptimization ?? LowestDownPayment].label}
          onPress={openOptimization}
        />
      </HorizontalScroller>
      <AddressSearchSheet {...addressSheet} onSelect={onAreaChange} />
      <PriceInputSheet {...priceSheet} {...editor} />
      <HomeFilters {...filtersSheet} {...editor} />
      <MortgageOptimizationSheet {...optimizationSheet} {...editor} />
    </Box>
  );
}

const styles = StyleSheet.create({ pill: { borderWidth: 1 }, row: { gap: 8, paddingVertical: 4 } });
