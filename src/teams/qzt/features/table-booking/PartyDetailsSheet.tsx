import {
  restaurantSearchFiltersSelector,
  updateCurrentRestaurantSearchFilters,
} from '@core/features/restaurants/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SelectBox } from '@kit/controls/selects/SelectBox';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { addDays } from 'date-fns/addDays';
import { type RefObject, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { DiningPartyDetailsEvents } from './events';
import { TIME_OPTIONS } from './picks';

type SheetRef = RefObject<Pick<SheetHandle, 'open' | 'close'> | null>;

interface Props {
  ref: SheetRef;
  /** In place of changing the current restaurant search. */
  search?: (details: { newDate: string; newPartySize: number }) => void;
}

const DAYS = 30;
const PARTY_SIZES = [1, 2, 3, 4, 5, 6, 7, 8];
const TILE_WIDTH = 44;

export const openPartyDetailsSheet = (sheet: SheetRef) => sheet.current?.open();

export function closePartyDetailsSheet(sheet: SheetRef) {
  void trackEvent(DiningPartyDetailsEvents.PARTY_DETAILS_SHEET_CLOSED);
  sheet.current?.close();
}

const TIMES = TIME_OPTIONS.map((option) => ({ ...option, variant: 'select-check' as const }));

const later = (one: string, other = '') => (one > other ? one : other);

/** Without the times of today that have passed. */
const getTimeOptions = (day: string, now: Date) =>
  day === toCalendarDate(now) ? TIMES.filter(({ id }) => id >= formatDate(now, 'HH:mm')) : TIMES;

function getDayOptions(now: Date) {
  const today = toCalendarDate(now);
  return Array.from({ length: DAYS }, (_, ahead) => {
    const day = addDays(now, ahead);
    const id = toCalendarDate(day);
    return { id, label: id === today ? 'Today' : formatDate(day, 'ddd MMM D'), variant: 'select-check' as const };
  }).filter(({ id }) => getTimeOptions(id, now).length > 0);
}

function PartySizes({ value, onChange }: { value: number; onChange: (size: number) => void }) {
  const { backgroundAccent, backgroundTertiary, contentOnColor } = useZelkTheme();
  return (
    <View>
      <Heading.Xs style={styles.heading}>Party size</Heading.Xs>
      <HorizontalScroller role="radiogroup" aria-label="Party size" contentContainerStyle={styles.sizes}>
        {PARTY_SIZES.map((size) => {
          const isChosen = size === value;
          return (
            <PressTarget
              key={size}
              role="radio"
              aria-checked={isChosen}
              aria-label={String(size)}
              onPress={() => onChange(size)}
              style={[styles.tile, { backgroundColor: isChosen ? backgroundAccent : backgroundTertiary }]}
            >
              <Label.Md style={isChosen && { color: contentOnColor }}>{String(size)}</Label.Md>
            </PressTarget>
          );
        })}
      </HorizontalScroller>
    </View>
  );
}

/** When and for how many a table is wanted. Closing it any way but "Search" changes nothing. */
export function PartyDetailsSheet({ ref, search }: Props) {
  const dispatch = useAppDispatch();
  const filters = useSelector(restaurantSearchFiltersSelector);
  const sheet = useRef<SheetHandle>(null);
  const field = useTextColumn();
  const [picks, setPicks] = useState({ day: '', time: '', partySize: 2 });
  // The sheet may stay open until what is chosen has passed.
  const now = new Date(useTimestamp({ every: MINUTE_MS }));
  const days = getDayOptions(now);
  const day = later(picks.day, days[0]?.id);
  const times = getTimeOptions(day, now);
  const time = later(picks.time, times[0]?.id);
  const { partySize } = picks;

  useImperativeHandle(ref, () => ({
    open() {
      const [askedDay = '', askedTime = ''] = filters.datetime?.split('T') ?? [];
      setPicks({ day: askedDay, time: askedTime.slice(0, 5), partySize: filters.partySize ?? 2 });
      sheet.current?.open();
    },
    close: () => sheet.current?.close(),
  }));

  function submit() {
    void trackEvent(DiningPartyDetailsEvents.PARTY_DETAILS_SHEET_SEARCH_CLICKED);
    closePartyDetailsSheet(ref);
    const [hour, minute] = time.split(':').map(Number);
    const newDate = formatDate(new Date(toLocalDay(day).setHours(hour ?? 0, minute ?? 0)), 'YYYY-MM-DDTHH:mmZ');
    if (search) search({ newDate, newPartySize: partySize });
    else dispatch(updateCurrentRestaurantSearchFilters({ ...filters, datetime: newDate, partySize }));
  }

  return (
    <SheetPartial
      ref={sheet}
      accessibilityLabel="When and who"
      contentContainerStyle={styles.content}
      toolbar={{
        mainContent: <Heading.Xs>When and who</Heading.Xs>,
        actionRight: (
          <ButtonIcon
            icon="x-regular"
            color="secondary"
            accessibilityLabel="Close"
            onPress={() => closePartyDetailsSheet(ref)}
          />
        ),
      }}
    >
      <View style={styles.fields}>
        <SelectBox
          variant="stacked"
          label="Day"
          data={days}
          value={day}
          onValueChange={(chosen) => setPicks({ ...picks, day: chosen })}
          style={field}
        />
        <SelectBox
          variant="stacked"
          label="Time"
          data={times}
          value={time}
          onValueChange={(chosen) => setPicks({ ...picks, time: chosen })}
          style={field}
        />
      </View>
      <PartySizes value={partySize} onChange={(size) => setPicks({ ...picks, partySize: size })} />
      <View style={styles.action}>
        <Button content="Search" size="large" behavior="fill" onPress={submit} />
      </View>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 0, paddingBottom: 16 },
  fields: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 24, paddingTop: 8 },
  heading: { paddingTop: 20, paddingHorizontal: 24 },
  sizes: { gap: 8, paddingVertical: 16, paddingHorizontal: 24 },
  tile: {
    width: TILE_WIDTH,
    height: TILE_WIDTH + 1,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  action: { paddingHorizontal: 24 },
});
