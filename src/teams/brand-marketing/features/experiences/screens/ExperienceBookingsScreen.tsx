/*
 * Shows the member's bookings as one list, usable tickets first and the rest as compact rows under
 * a heading. The query result goes through toEntries, which flattens bookings and heading into a
 * single array, and typeOf and renderEntry tell the two apart by whether an entry is a string.
 * What counts as over is judged against a clock that ticks each minute, so a booking can change
 * groups while the screen stays open.
 */
import { useGetExperienceBookingsQuery } from '@core/features/experiences/requests';
import { isUsableTicket } from '@core/features/experiences/rules';
import { ClaimStatus, type ExperienceBooking } from '@core/features/experiences/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { BookingTicket, describePast } from '../parts/BookingTicket';
import { formatInZone } from '../rules';

const PAST = 'Past';

/**
 * Compares moments rather than text, so offsets in the dates don't disturb the order. A date that
 * can't be parsed gives NaN, which sort treats as a tie.
 */
const byStart = (a: ExperienceBooking, b: ExperienceBooking) => Date.parse(a.startsAt) - Date.parse(b.startsAt);

/** What is coming up, the next one first, then what is over or canceled under a heading. */
function toEntries(all: readonly ExperienceBooking[], isOver: (booking: ExperienceBooking) => boolean) {
  // Bookings that are merely SUBSCRIBED are dropped before the split and show up in neither group.
  const bookings = all.filter(({ status }) => status !== ClaimStatus.SUBSCRIBED);
  // The filter makes a new array, so sorting in place leaves the query's cached data untouched.
  // The swapped arguments put the latest first.
  const past = bookings.filter(isOver).sort((a, b) => byStart(b, a));
  const next = bookings.filter((booking) => !isOver(booking)).sort(byStart);
  // One coming and two past bookings give [coming, 'Past', later, earlier]. With nothing past
  // there is no heading, so no bookings at all leaves the array empty and the list shows its empty
  // component.
  return past.length > 0 ? [...next, PAST, ...past] : next;
}

export default function ExperienceBookingsScreen() {
  const { navigateTo } = useZelkNavigation();
  const query = useGetExperienceBookingsQuery(undefined, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  const now = useTimestamp({ every: MINUTE_MS });
  const isOver = (booking: ExperienceBooking) => !isUsableTicket(booking, now);

  // Has to split entries the same way as renderEntry: heading, ticket or past row.
  function typeOf(entry: ExperienceBooking | string) {
    if (typeof entry === 'string') return 'heading';
    return isOver(entry) ? 'past' : 'ticket';
  }

  function renderEntry({ item }: { item: ExperienceBooking | string }) {
    if (typeof item === 'string') return <SectionHeading title={item} />;
    const { experienceId, title, imageUrl, startsAt, timeZone } = item;
    const open = () => navigateTo('ExperienceDetail', { id: experienceId });
    if (!isOver(item)) return <BookingTicket booking={item} onOpen={open} />;
    // Empty parts are filtered out before joining, so a booking with nothing to add shows its date
    // without a dangling separator.
    return (
      <LinkRow
        leading={<Thumbnail variant="image" src={imageUrl} />}
        title={title}
        note={[formatInZone(startsAt, 'MMM D, YYYY', timeZone), describePast(item)].filter(Boolean).join(' · ')}
        onPress={open}
      />
    );
  }

  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <PageFrame title="Your bookings" testID="experience-bookings">
        <PageList
          data={toEntries(query.currentData ?? [], isOver)}
          keyExtractor={(entry) => (typeof entry === 'string' ? entry : entry.id)}
          getItemType={typeOf}
          renderItem={renderEntry}
          ItemSeparatorComponent={Gap}
          onRefresh={query.refetch}
          ListEmptyComponent={
            <QueryView
              query={query}
              errorTitle="We couldn’t load your bookings"
              empty={
                <EmptyState
                  icon="ticket-regular"
                  title="Nothing booked yet"
                  text="Your tickets will show up here."
                  action={{ label: 'See what’s on', onPress: () => navigateTo('ExperiencesList') }}
                />
              }
            />
          }
        />
      </PageFrame>
    </ThemeProvider>
  );
}

/**
 * May stand below the screen that uses it, because it is read only on render, after the module has
 * loaded.
 */
const Gap = () => <Box pt="padding-xl" />;
