import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { Button } from '@kit/controls/buttons/Button';
import { StepperRow } from '@kit/controls/steppers/StepperRow';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { MAX_PASSENGERS } from '@travel/search/party-size';
import { type RefObject, useState } from 'react';
import { StyleSheet } from 'react-native';

export interface Travelers {
  numAdults: number;
  numChildren: number;
  numInfants: number;
}

const GROUPS = [
  { key: 'numAdults', label: 'Adults', note: '12 and older', min: 1 },
  { key: 'numChildren', label: 'Children', note: '2 to 11', min: 0 },
  { key: 'numInfants', label: 'Infants', note: 'Under 2, on an adult’s lap', min: 0 },
] as const;

interface Props {
  ref: RefObject<SheetHandle | null>;
  travelers: Travelers;
  /** Called on Done; closing the sheet keeps the travelers as they were. */
  onChange: (travelers: Travelers) => void;
}

export function TravelersSheet({ ref, travelers, onChange }: Props) {
  const [draft = travelers, setDraft] = useState<Travelers>();
  const { numAdults, numChildren, numInfants } = draft;
  const close = () => ref.current?.close();
  const mostOf = {
    numAdults: MAX_PASSENGERS - numChildren,
    numChildren: MAX_PASSENGERS - numAdults,
    // Each sits on the lap of an adult.
    numInfants: numAdults,
  };
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Travelers"
      head={<SheetCloseToolBar title="Travelers" onClose={close} />}
      onClosed={() => setDraft(undefined)}
      actionRails={
        <Box px="padding-4xl" py="padding-xl">
          <Button
            content="Done"
            size="large"
            behavior="fill"
            onPress={() => {
              onChange(draft);
              close();
            }}
          />
        </Box>
      }
    >
      {GROUPS.map(({ key, label, note, min }) => {
        const set = (count: number) => {
          const changed = { ...draft, [key]: count };
          setDraft({ ...changed, numInfants: Math.min(changed.numInfants, changed.numAdults) });
        };
        return (
          <StepperRow
            key={key}
            label={label}
            value={draft[key]}
            min={min}
            max={mostOf[key]}
            onIncrement={() => set(draft[key] + 1)}
            onDecrement={() => set(draft[key] - 1)}
            style={styles.row}
          >
            <Strong.Xs>{label}</Strong.Xs>
            <Secondary.Sm>{note}</Secondary.Sm>
          </StepperRow>
        );
      })}
      {numAdults + numChildren >= MAX_PASSENGERS && (
        <Secondary.Sm>You can book up to {MAX_PASSENGERS} seats at a time.</Secondary.Sm>
      )}
      {numInfants > 0 && <Secondary.Sm>Infants don’t get a seat of their own.</Secondary.Sm>}
    </SheetPartial>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 72 } });
