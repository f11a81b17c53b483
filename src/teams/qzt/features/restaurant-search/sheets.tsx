import {
  restaurantSearchFiltersSelector,
  updateCurrentRestaurantSearchFilters,
} from '@core/features/restaurants/state';
import type { RestaurantSearchFilters } from '@core/features/restaurants/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Pill, type PillProps } from '@kit/controls/older/Pill';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { createStackedHandle } from '@kit/sheets/stacked-handle';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { cuisineFilter, type FilterSheetConfig, isChosen, priceFilter, toggleOption } from './filters';

type Opener = { open(): void };

const cuisineSheet = createStackedHandle<Opener>();
const priceSheet = createStackedHandle<Opener>();

/** They do nothing while the search screen isn't there. */
export const openCuisineSheet = () => cuisineSheet.current?.open();
export const openPriceRatingSheet = () => priceSheet.current?.open();

const SIDE_MARGINS = 40;
const GAP = 8;

export const FilterPill = (props: PillProps) => <Pill {...props} intent="tertiary" />;

interface OptionProps {
  config: FilterSheetConfig;
  option: FilterSheetConfig['options'][number];
  filters: RestaurantSearchFilters;
  onChange: (filters: RestaurantSearchFilters) => void;
}

/** Three pills stand side by side. */
const MOST_GROWTH = 1.5;

function OptionPill({ config: { key, itemsPerRow }, option, filters, onChange }: OptionProps) {
  const { backgroundPrimary, contentPrimary, contentTertiary } = useZelkTheme();
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact) - SIDE_MARGINS;
  const active = isChosen(filters, key, option.filterName);
  return (
    <FilterPill
      active={active}
      text={option.text}
      textProps={{ numberOfLines: 1, maxFontSizeMultiplier: MOST_GROWTH }}
      fontStyle={[styles.optionText, { color: active ? contentPrimary : contentTertiary }]}
      overrideBackgroundColor={backgroundPrimary}
      style={[styles.option, { minWidth: Math.floor((width - GAP * (itemsPerRow - 1)) / itemsPerRow) }]}
      onPress={() => onChange(toggleOption(filters, key, option.filterName))}
    />
  );
}

interface SheetProps {
  handle: Ref<Opener>;
  config: FilterSheetConfig;
  filters: RestaurantSearchFilters;
  onCommit: (filters: RestaurantSearchFilters) => void;
}

/** With an apply button the sheet edits a copy, and closing it drops the edits. */
function RestaurantFilterSheet({ handle, config, filters, onCommit }: SheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const [pending, setPending] = useState(filters);
  const shown = config.displayApply ? pending : filters;
  const change = config.displayApply ? setPending : onCommit;

  useImperativeHandle(handle, () => ({
    open() {
      setPending(filters);
      sheet.current?.open();
    },
  }));

  function apply() {
    onCommit({ ...filters, [config.key]: pending[config.key] });
    sheet.current?.close();
  }

  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel={config.title}
      toolbar={{
        mainContent: <Heading.Xs>{config.title}</Heading.Xs>,
        actionRight: (
          <ButtonIcon
            icon="x-regular"
            color="secondary"
            accessibilityLabel="Close"
            onPress={() => sheet.current?.close()}
          />
        ),
      }}
    >
      <View style={styles.options}>
        {config.options.map((option) => (
          <OptionPill key={option.text} config={config} option={option} filters={shown} onChange={change} />
        ))}
      </View>
      <View style={styles.actions}>
        {config.showClear && (
          <Button
            content="Clear"
            color="secondary"
            size="large"
            style={styles.action}
            onPress={() => change({ ...shown, [config.key]: [] })}
          />
        )}
        {config.displayApply && <Button content="Apply" size="large" style={styles.action} onPress={apply} />}
      </View>
    </SheetPartial>
  );
}

/** The search's filter sheets. Closed until one is opened. */
export function FilterSheets() {
  const dispatch = useAppDispatch();
  const filters = useSelector(restaurantSearchFiltersSelector);
  const commit = (changed: RestaurantSearchFilters) => dispatch(updateCurrentRestaurantSearchFilters(changed));
  const sheet = { filters, onCommit: commit };
  return (
    <>
      <RestaurantFilterSheet {...sheet} handle={cuisineSheet.ref} config={cuisineFilter} />
      <RestaurantFilterSheet {...sheet} handle={priceSheet.ref} config={priceFilter} />
    </>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, paddingVertical: 8 },
  option: { minHeight: 44, paddingHorizontal: 2 },
  /** The longest cuisine just fits a third of a phone's width. */
  optionText: { fontSize: getAdjustedFontSize(12, MOST_GROWTH) },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingVertical: 12 },
  action: { flexGrow: 1 },
});
