import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { StepperRow } from '@kit/controls/steppers/StepperRow';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { type RefObject, useState } from 'react';
import { StyleSheet } from 'react-native';
import { AgeSelectorContainer, AgeSelectorTextContainer, ChildAgesContainer } from './parts/layout';

export interface HotelGuests {
  numAdults: number;
  childrenAges: number[];
  numRooms?: number;
}

interface Draft {
  numAdults: number;
  /** Undefined until the member has chosen it. */
  childrenAges: (number | undefined)[];
  numRooms: number;
}

const MAX_ROOMS = 8;
const MAX_ADULTS = 16;
const MAX_CHILDREN = 8;

const formatAge = (age: number) =>
  age === 0 ? 'Under 1' : pluralizeUnit({ count: age, singularUnitName: 'year', showCount: true });

const AGES = Array.from({ length: 18 }, (_, age) => ({
  id: age,
  label: formatAge(age),
  variant: 'select-check' as const,
}));

interface AgeProps {
  index: number;
  age?: number;
  onChange: (age: number) => void;
}

const ChildAgeSelector = ({ index, age, onChange }: AgeProps) => (
  <AgeSelectorContainer>
    <AgeSelectorTextContainer>
      <Strong.Xxs>Child {index + 1}</Strong.Xxs>
      <Secondary.Xs>Age at check-in</Secondary.Xs>
    </AgeSelectorTextContainer>
    <ChipMenu
      content={age === undefined ? 'Choose age' : formatAge(age)}
      accessibilityLabel={`Age of child ${index + 1}${age === undefined ? '' : `, ${formatAge(age)}`}`}
      menuData={AGES}
      selectedIds={age === undefined ? [] : [age]}
      onMenuSelect={(id) => onChange(Number(id))}
    />
  </AgeSelectorContainer>
);

interface CountProps {
  label: string;
  note?: string;
  value: number;
  min: number;
  max: number;
  onChange: (value: number) => void;
}

const CountRow = ({ label, note, value, min, max, onChange }: CountProps) => (
  <StepperRow
    label={label}
    value={value}
    min={min}
    max={max}
    onIncrement={() => onChange(value + 1)}
    onDecrement={() => onChange(value - 1)}
    style={styles.row}
  >
    <Strong.Xs>{label}</Strong.Xs>
    {note && <Secondary.Sm>{note}</Secondary.Sm>}
  </StepperRow>
);

interface Props {
  ref: RefObject<SheetHandle | null>;
  guests: HotelGuests;
  /** Called on Done; closing the sheet keeps the guests as they were. */
  onChange: (guests: Required<HotelGuests>) => void;
  /** False asks only for the travelers. */
  hasRooms?: boolean;
}

/** Rooms, adults and children with their ages, on which rooms and prices depend. */
export function GuestsSheet({ ref, guests, onChange, hasRooms = true }: Props) {
  const title = hasRooms ? 'Rooms and guests' : 'Travelers';
  const [draft = { ...guests, numRooms: guests.numRooms ?? 1 }, setDraft] = useState<Draft>();
  const { childrenAges, numRooms } = draft;
  // Each room needs an adult.
  const numAdults = Math.max(draft.numAdults, numRooms);
  const ages = childrenAges.filter((age) => age !== undefined);
  const isComplete = ages.length === childrenAges.length;
  const close = () => ref.current?.close();

  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={title}
      head={<SheetCloseToolBar title={title} onClose={close} />}
      onClosed={() => setDraft(undefined)}
      actionRails={
        <Box px="padding-4xl" py="padding-xl">
          <Button
            content="Done"
            size="large"
            behavior="fill"
            offReason={!isComplete && 'Choose each child’s age'}
            onPress={() => {
              onChange({ numAdults, childrenAges: ages, numRooms });
              close();
            }}
          />
        </Box>
      }
    >
      {hasRooms && (
        <CountRow
          label="Rooms"
          value={numRooms}
          min={1}
          max={MAX_ROOMS}
          onChange={(count) => setDraft({ ...draft, numRooms: count })}
        />
      )}
      <CountRow
        label="Adults"
        value={numAdults}
        min={numRooms}
        max={MAX_ADULTS}
        onChange={(count) => setDraft({ ...draft, numAdults: count })}
      />
      <CountRow
        label="Children"
        note="17 and under"
        value={childrenAges.length}
        min={0}
        max={MAX_CHILDREN}
        onChange={(count) =>
          setDraft({ ...draft, childrenAges: Array.from({ length: count }, (_, index) => childrenAges[index]) })
        }
      />
      {childrenAges.length > 0 && (
        <ChildAgesContainer gap="between-sm" pb="padding-3xl">
          {childrenAges.map((age, index) => (
            <ChildAgeSelector
              key={index}
              index={index}
              age={age}
              onChange={(chosen) => setDraft({ ...draft, childrenAges: childrenAges.with(index, chosen) })}
            />
          ))}
        </ChildAgesContainer>
      )}
    </SheetPartial>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 68 } });
