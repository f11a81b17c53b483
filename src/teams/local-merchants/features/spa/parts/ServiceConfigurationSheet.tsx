import { priceSpaService, selectSpaService } from '@core/features/spa/rules';
import type { SelectedSpaService, SpaEnhancement, SpaService, SpaTier } from '@core/features/spa/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { Divider } from '@kit/layout/Divider';
import { Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';

const formatPrice = (price: number) => toCurrencyString(price, { onlyPreserveExistingDecimals: true });

interface DurationProps {
  tiers: SpaTier[];
  selectedId: number;
  onSelect: (optionId: number) => void;
}

function DurationPriceSelector({ tiers, selectedId, onSelect }: DurationProps) {
  return tiers.map(({ name, options }) => (
    <Box key={name} gap="between-sm">
      <Strong.Xxs>{name}</Strong.Xxs>
      <Box role="group" aria-label={name} flexDirection="row" flexWrap="wrap" gap="between-sm">
        {options.map(({ id, minutes, price }) => (
          <ChipSelection
            key={id}
            content={`${minutes} min`}
            bottomContent={formatPrice(price)}
            isSelected={id === selectedId}
            onPress={() => onSelect(id)}
          />
        ))}
      </Box>
    </Box>
  ));
}

interface EnhancementProps {
  enhancements: SpaEnhancement[];
  selectedIds: readonly number[];
  onToggle: (id: number) => void;
}

const EnhancementList = ({ enhancements, selectedIds, onToggle }: EnhancementProps) => (
  <Box gap="between-2xs">
    <Strong.Xxs>Add something extra</Strong.Xxs>
    <Rows>
      {enhancements.map(({ id, name, description, price }) => (
        <SwitchRow
          key={id}
          title={`${name}, ${formatPrice(price)}`}
          note={description}
          isOn={selectedIds.includes(id)}
          onChange={() => onToggle(id)}
        />
      ))}
    </Rows>
  </Box>
);

interface Props {
  sheet: SheetController;
  service: SpaService;
  /** What was chosen before, when the member comes back to change it. */
  selected?: SelectedSpaService;
  isComplimentary?: boolean;
  onAdd: (selected: SelectedSpaService) => void;
}

/** Length, practitioner level and extras of one treatment. Give it the treatment's id as `key`. */
export function ServiceConfigurationSheet({ sheet, service, selected, isComplimentary, onAdd }: Props) {
  /** Until the sheet closes. */
  const [changes, setChanges] = useState<{ optionId?: number; extraIds?: number[] }>({});
  const { optionId = selected?.option.id, extraIds = selected?.enhancements.map(({ id }) => id) ?? [] } = changes;
  const { tiers = [], enhancements = [] } = service;
  const draft = { ...selectSpaService(service, optionId, extraIds), isComplimentary };
  const { subtotal, complimentary, taxes } = priceSpaService(draft);
  const change = (next: typeof changes) => setChanges({ ...changes, ...next });
  const toggleExtra = (id: number) =>
    change({ extraIds: extraIds.includes(id) ? extraIds.filter((other) => other !== id) : [...extraIds, id] });

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={service.name}
      testID="spa-service"
      onClosed={() => setChanges({})}
      actionRails={
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md" px="padding-4xl" py="padding-xl">
          <Box flexGrow={1}>
            <Strong.Xs tabular aria-live="polite">
              {formatPrice(subtotal - complimentary)}
            </Strong.Xs>
            <Secondary.Xs>{`${draft.option.minutes} min${taxes > 0 ? ', plus tax' : ''}`}</Secondary.Xs>
          </Box>
          <Button content="Choose a time" size="large" onPress={() => onAdd(draft)} />
        </Box>
      }
    >
      <Box gap="between-2xl">
        <Box gap="between-xs">
          <Heading.Lg>{service.name}</Heading.Lg>
          <Secondary.Md>{service.description}</Secondary.Md>
        </Box>
        {tiers.length > 0 && (
          <DurationPriceSelector
            tiers={tiers}
            selectedId={draft.option.id}
            onSelect={(id) => change({ optionId: id })}
          />
        )}
        {enhancements.length > 0 && (
          <>
            <Divider />
            <EnhancementList enhancements={enhancements} selectedIds={extraIds} onToggle={toggleExtra} />
          </>
        )}
      </Box>
    </SheetPartial>
  );
}
