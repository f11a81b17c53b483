import type { UpcomingBooking } from '../concierge/answers/bookings.ts';
import { partySizeIn } from '../concierge/answers/dining.ts';
import { homePointOf, MAX_CARDS } from '../concierge/answers/merchants.ts';
import type { Question, Reply } from '../concierge/answers/types.ts';
import { describeStart, periodIn } from '../concierge/answers/when.ts';
import { appLink, milesBetween } from '../concierge/cards.ts';
import { motifUrl } from '../pictures/catalog.ts';
import { distanceKm } from '../town/geo.ts';
import { getMerchant } from '../town/merchants.ts';
import { EVENTS, type ExperienceCategory, type ExperienceEvent } from './catalog.ts';
import { experienceBookingsOf } from './routes.ts';
import { isOpenFor, occurrencesOf } from './schedule.ts';

const KINDS: [RegExp, ExperienceCategory][] = [
  [/\b(comedy|comedians?|stand-?up|laugh)\b/, 'COMEDY'],
  [/\b(concerts?|jazz|live music|gallery|art)\b/, 'ENTERTAINMENT'],
  [/\b(tastings?|cooking|supper clubs?)\b/, 'DINING'],
];

/** Without a price, not "I'm free tonight". */
const FREE =
  /\bfree (events?|things|shows?|concerts?|comedy|tickets?|experiences?)\b|\b(for|anything|something) free\b/;

/** The next time at which everyone can still join, on the days that the question names. */
function nextTimeOf({ text, world, now }: Question, event: ExperienceEvent) {
  const period = periodIn(text, getMerchant(event.host), now());
  const [fewest, most] = event.guests;
  const guests = partySizeIn(text) ?? fewest;
  if (guests < fewest || guests > most) return undefined;
  return occurrencesOf(world, event).find(
    ({ startsAt, ticketOptions }) =>
      (!period || (startsAt >= period.startDateTime && startsAt <= period.endDateTime)) &&
      ticketOptions.some(({ availability }) => availability >= guests),
  );
}

/** The nearest events that the member may book now. */
export function answerExperiences(question: Question): Reply {
  const home = homePointOf(question);
  const kind = KINDS.find(([words]) => words.test(question.text))?.[1];
  const isFree = FREE.test(question.text);
  const picks = EVENTS.filter(({ category, cents }) => (!kind || category === kind) && !(isFree && cents))
    .filter((event) => isOpenFor(question.world, question.memberId, event))
    .flatMap((event) => {
      const next = nextTimeOf(question, event);
      return next ? { event, next, host: getMerchant(event.host) } : [];
    })
    .sort((a, b) => distanceKm(home, a.host) - distanceKm(home, b.host))
    .slice(0, MAX_CARDS)
    .map((pick) => ({ ...pick, when: describeStart(pick.next.startsAt, pick.host.timeZone, question.now()) }));
  const all = `[see everything that’s on](${appLink('experiences')})`;
  if (picks.length === 0) return { text: `I don’t see anything like that with open spots. You can ${all}.` };
  const lines = picks.map(
    ({ event, host, when }) => `- **${event.title}** at ${host.name} (${milesBetween(home, host)}): ${when}`,
  );
  return {
    text: ['These have open spots:', '', ...lines, '', `You can also ${all}.`].join('\n'),
    cards: picks.map(({ event, host, when }) => ({
      id: event.id,
      title: event.title,
      subtitle: `${when} · ${host.name}`,
      imageUrl: motifUrl(event.motifs[0], `${event.id}-0`, { width: 600, height: 280 }),
      action: { label: 'View experience', url: appLink(`experiences/${event.id}`) },
    })),
  };
}

export const upcomingExperiences = ({ world, memberId }: Question): UpcomingBooking[] =>
  experienceBookingsOf(world, memberId).map(({ startsAt, title, merchant, timeZone, experienceId }) => ({
    startsAt,
    title: `${title} at ${merchant.name}`,
    timeZone,
    icon: 'ticket-fill',
    path: `experiences/${experienceId}`,
  }));
