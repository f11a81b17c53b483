import type { Experience } from '@core/features/experiences/types';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { View } from 'react-native';
import {
  formatInZone,
  getGuestCounts,
  getOptionsForGuests,
  getTicketOptions,
  getTimeChip,
  type TimeChipEntry,
} from '../rules';
import { useExperienceStyles } from './formatting';

export interface SpotChoice {
  /** As text; none until the member chooses. */
  guestCount?: string;
  /** The day on the venue's calendar, "2026-12-31". */
  day?: string;
  ticketOptionId?: string;
}

interface Props {
  experience: Experience;
  choice: SpotChoice;
  onChange: (choice: SpotChoice) => void;
}

const dayOf = ({ startsAt, timeZone }: Experience['occurrences'][number]) =>
  formatInZone(startsAt, 'YYYY-MM-DD', timeZone);

/** How many guests, which day and what time. */
export function SpotPicker({ experience, choice, onChange }: Props) {
  const styles = useExperienceStyles();
  const { occurrences } = experience;
  const allOptions = getTicketOptions(experience);
  const { guestCount, ticketOptionId } = choice;
  const optionsForGuests = guestCount ? getOptionsForGuests(allOptions, guestCount) : [];
  // One that has no room for so many guests is back with fewer.
  const hasRoom = !guestCount || optionsForGuests.some((option) => option.ticketOptionId === ticketOptionId);
  const selectedOptionId = hasRoom ? ticketOptionId : undefined;
  const timeZones = Object.fromEntries(occurrences.map(({ occurrenceId, timeZone }) => [occurrenceId, timeZone]));

  const days = new Map(occurrences.map((occurrence) => [dayOf(occurrence), occurrence]));
  const firstFree =
    occurrences.find(({ ticketOptions }) => ticketOptions.some(({ availability }) => availability > 0)) ??
    occurrences[0];
  const day = choice.day && days.has(choice.day) ? choice.day : firstFree && dayOf(firstFree);
  const entries: TimeChipEntry[] = occurrences
    .filter((occurrence) => dayOf(occurrence) === day)
    .flatMap(({ startsAt, ticketOptions }) =>
      ticketOptions.map((ticketOption) => ({ ...ticketOption, time: startsAt, ticketOption })),
    );

  return (
    <Box gap="between-xl">
      <Box gap="between-sm">
        <SectionHeading title="How many guests?" />
        <ChipGroup layout="row">
          {getGuestCounts(experience).map(({ count, isOffered }) => (
            <ChipSelection
              key={count}
              content={count}
              accessibilityLabel={count === '1' ? '1 guest' : `${count} guests`}
              isSelected={count === guestCount}
              isDisabled={!isOffered}
              onPress={() => onChange({ ...choice, guestCount: count })}
            />
          ))}
        </ChipGroup>
      </Box>
      <Box gap="between-sm">
        <SectionHeading title="When?" />
        <ChipGroup layout="row">
          {[...days].map(([key, { startsAt, timeZone }]) => (
            <ChipSelection
              key={key}
              content={formatInZone(startsAt, 'ddd', timeZone)}
              bottomContent={formatInZone(startsAt, 'MMM D', timeZone)}
              isSelected={key === day}
              onPress={() => onChange({ ...choice, day: key, ticketOptionId: undefined })}
            />
          ))}
        </ChipGroup>
        <View style={styles.chips}>
          {entries.map((entry) => {
            const { label, note, ...chip } = getTimeChip(entry, {
              guestCount,
              optionsForGuests,
              allOptions,
              selectedOptionId,
              timeZones,
            });
            return (
              <ChipSelection
                key={entry.ticketOptionId}
                {...chip}
                content={label}
                bottomContent={note}
                onPress={() => onChange({ ...choice, day, ticketOptionId: entry.ticketOptionId })}
              />
            );
          })}
        </View>
      </Box>
    </Box>
  );
}
