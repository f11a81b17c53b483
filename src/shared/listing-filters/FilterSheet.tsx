import {
  applyDraft,
  clearDraft,
  createDraft,
  getShownDefinitions,
  isControlEnabled,
  isSameValue,
  type SheetSetup,
  takesTime,
  toggleChip,
} from '@core/features/categories/filter-rules';
import type { CategoryFilters, DynamicFilterDefinition, SheetValues } from '@core/features/categories/types';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateTimeControl, FilterControl } from './controls';
import { SIDE_MARGIN, themedStyles } from './styles';

export interface FilterSheetProps extends SheetSetup {
  title?: string;
  /** The earliest reservation time on offer; now by default. */
  minimumDate?: Date;
  onApply: (filters: CategoryFilters) => void;
  onClosed: () => void;
}

/** The controls that the service describes for a listing. Open while it is mounted; closing it drops the edits. */
export default function FilterSheet({ title = 'Filters', minimumDate, onApply, onClosed, ...setup }: FilterSheetProps) {
  const styles = useThemedStyles(themedStyles);
  const sheet = useRef<SheetHandle>(null);
  const [draft, setDraft] = useState(() => createDraft(setup));
  const [openedAt] = useState(() => new Date());
  // While only some of the filters are in view, the button goes back to what the listing is narrowed by.
  const isFocused = Boolean(setup.focusedGroupKeys?.length);
  const clearText = isFocused ? 'Undo changes' : 'Clear';
  const isOff = isFocused && isSameValue(draft, createDraft(setup));
  const close = () => sheet.current?.close();
  const setValues = (values: SheetValues) => setDraft({ ...draft, values });

  function apply() {
    onApply(applyDraft(draft, setup));
    close();
  }

  function renderControl(definition: DynamicFilterDefinition) {
    const { key, controlType, displayName = 'Date and time' } = definition;
    if (controlType === 'dateTimeRange' && takesTime(setup.category)) {
      return (
        <DateTimeControl
          key={key}
          label={displayName}
          value={draft.dateTime}
          minimumDate={minimumDate ?? openedAt}
          onChange={(dateTime) => setDraft({ ...draft, dateTime })}
        />
      );
    }
    return (
      <FilterControl
        key={key}
        definition={definition}
        value={draft.values[key]}
        isDisabled={!isControlEnabled(definition, (other) => draft.values[other])}
        onChange={(value) => setValues({ ...draft.values, [key]: value })}
        onChipPress={(option) => setValues(toggleChip(draft.values, setup.definitions, definition, option))}
      />
    );
  }

  return (
    <SheetPartial
      ref={sheet}
      index={0}
      accessibilityLabel={title}
      toolbar={{
        mainContent: <Heading.Xs>{title}</Heading.Xs>,
        actionRight: <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={close} />,
      }}
      actionRails={
        <Box borderColor="element/foreground/contour/divider" style={rail.actions}>
          <ButtonRow>
            <Button
              content={clearText}
              color="secondary"
              offReason={isOff && clearText}
              size="large"
              behavior="fill"
              onPress={() => setDraft(clearDraft(draft, setup))}
            />
            <Button content="Apply" size="large" behavior="fill" onPress={apply} />
          </ButtonRow>
        </Box>
      }
      onClosed={onClosed}
    >
      <View style={styles.contentContainer}>
        <View style={styles.filtersList}>{getShownDefinitions(setup).map(renderControl)}</View>
      </View>
    </SheetPartial>
  );
}

const rail = StyleSheet.create({
  actions: {
    paddingHorizontal: SIDE_MARGIN,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
