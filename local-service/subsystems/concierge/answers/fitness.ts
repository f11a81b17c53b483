/*
 * Answers questions about fitness classes, the member's gym membership and spa treatments. Class
 * search goes from the studios to one open class per studio, then to a few picks shown by start
 * time. The gym's own classes are kept out of that search, because they are booked in its own app;
 * its membership and spas have separate answers.
 */
import { DAY_MS } from '../../../kit/clock.ts';
import { type ScheduledClass, scheduleOf, studioOf } from '../../fitness/schedule.ts';
import { isBookingOpen, spotsLeft } from '../../fitness/views.ts';
import { gymAccountOf, memberDetailsOf } from '../../gym/membership.ts';
import { merchantsNear } from '../../town/merchants.ts';
import { onClockOf } from '../../town/open-days.ts';
import { appLink, merchantCard, milesBetween, screenCard } from '../cards.ts';
import { answerNearby, homePointOf, MAX_CARDS, merchantOf, NEARBY_KM, wantedIn } from './merchants.ts';
import type { Question, Reply } from './types.ts';
import { describeStart, periodIn } from './when.ts';

/**
 * Serves as the brand to compare with and as the merchant id for members who have no club on their
 * account.
 */
const GYM = 'equinox';

/**
 * Encoding keeps a slash or other reserved character in the id within one path segment.
 */
export const classPath = (zelkClassId: string) => `fitness/classes/${encodeURIComponent(zelkClassId)}`;

/** Each studio's next class that has room, nearest studio first. */
function findClasses(question: Question): ScheduledClass[] {
  const { text, world } = question;
  const now = question.now();
  const named = merchantOf(question);
  // A named merchant narrows the search only if it has a studio. Otherwise nearby merchants are
  // searched, and those without a studio drop out below.
  const studios =
    named && studioOf(named)
      ? [named]
      : merchantsNear(homePointOf(question), NEARBY_KM).filter(wantedIn(text) ?? Boolean);
  return studios.flatMap((merchant) => {
    const studio = studioOf(merchant);
    // The gym's classes are booked in its own app.
    if (!studio || studio.brand === GYM) return [];
    const period = periodIn(text, merchant, now);
    // Never looks back in time. For a period starting at 12:00, the search begins at 12:00 when it
    // is 10:00 now, but at 14:00 when it is 14:00. Without a period, parsing gives NaN, then 0, so
    // now wins.
    const from = Math.max(now.getTime(), Date.parse(period?.startDateTime ?? '') || 0);
    // With no end given, the search covers 48 hours from its start.
    const until = Date.parse(period?.endDateTime ?? '') || from + 2 * DAY_MS;
    // A class must be open for booking and have a regular spot left. A studio with none adds
    // nothing to the result.
    return (
      scheduleOf(studio, from, until).find(
        (item) => isBookingOpen(world, item) && spotsLeft(world, item).regular > 0,
      ) ?? []
    );
  });
}

export function answerClasses(question: Question): Reply {
  const named = merchantOf(question);
  if (named?.brand === GYM) {
    const text = 'Members book Equinox classes in the Equinox app, so I can’t look for open spots there.';
    return { text, cards: [merchantCard(named, homePointOf(question))] };
  }
  const home = homePointOf(question);
  // The cut comes before the sort on purpose: the nearest studios are kept first, and only then
  // put in order of time. Sorting first would favor early classes farther away.
  const picks = findClasses(question).slice(0, MAX_CARDS);
  picks.sort((a, b) => Date.parse(a.startDateTime) - Date.parse(b.startDateTime));
  const [first] = picks;
  if (!first) {
    const card = screenCard({ title: 'Fitness classes', icon: 'dumbell-fill' }, 'See all classes', 'fitness/classes');
    return { text: 'I couldn’t find a class with an open spot then. Another day may work.', cards: [card] };
  }
  // Uses the studio's clock, since the UTC date can differ: a class at 20:00 on March 4 in New
  // York is at 01:00 UTC on March 5.
  const day = onClockOf(first.studio.merchant, new Date(first.startDateTime)).slice(0, 10);
  const startOf = ({ startDateTime, studio }: ScheduledClass) =>
    describeStart(startDateTime, studio.merchant.timeZone, question.now());
  const lines = picks.map(
    (item) =>
      `- **${item.title}** at ${item.studio.merchant.name} (${milesBetween(home, item.studio.merchant)}): ${startOf(item)}`,
  );
  // The class's own fields come after the spread merchant card, so they replace the studio's id,
  // title, subtitle, highlight and action.
  return {
    text: [
      'These classes have open spots:',
      '',
      ...lines,
      '',
      `You can also [see all classes](${appLink(`fitness/classes?day=${day}`)}).`,
    ].join('\n'),
    cards: picks.map((item) => ({
      ...merchantCard(item.studio.merchant),
      id: item.zelkClassId,
      title: item.title,
      subtitle: `${startOf(item)} · ${item.studio.merchant.name}`,
      // The studio's own offer, such as a free class, may not apply to this one.
      highlight: undefined,
      action: { label: 'View class', url: appLink(classPath(item.zelkClassId)) },
    })),
  };
}

export function answerGym({ world, memberId }: Question): Reply {
  const { linkStatus, equinoxMembershipInfo: membership, availableCredit } = memberDetailsOf(world, memberId);
  const cardFor = (label: string) =>
    screenCard(
      { title: 'Equinox', icon: 'dumbell-fill' },
      label,
      `merchant/${gymAccountOf(world, memberId).clubId ?? GYM}`,
    );
  // The order of these checks matters. Linked and active comes first, then no account or a
  // cancelled membership; whatever remains, including a linked membership in another state, is
  // asked to connect.
  if (linkStatus === 'USER_LINKED' && membership?.membershipStatus === 'ACTIVE') {
    // A credit of zero is left out just like a missing one.
    const credit = availableCredit ? ` You have a **$${availableCredit} credit** to claim.` : '';
    const text = `You’re a member at **${membership.facilityName}**, on the ${membership.planName} plan.${credit}`;
    return { text, cards: [cardFor('Manage membership')] };
  }
  if (linkStatus === 'NO_USER' || membership?.membershipStatus === 'CANCELLED') {
    return {
      text: 'I don’t see a gym membership for you. You can join Equinox through Zelk and pick a welcome bonus.',
      cards: [cardFor('See Equinox')],
    };
  }
  return {
    text: 'It looks like you have an Equinox membership. Connect it to get your Zelk benefits.',
    cards: [cardFor('Connect membership')],
  };
}

/** The gym's spas can be booked in the app; other spas near home are listed beside them. */
export function answerSpa(question: Question): Reply {
  const { hasSpaSession } = gymAccountOf(question.world, question.memberId);
  const bonus = hasSpaSession ? 'You have a **free spa session** from your Equinox sign-up. ' : '';
  const card = screenCard(
    { title: 'The Spa at Equinox', subtitle: 'Massages, facials, and body treatments', icon: 'lotus-fill' },
    'Book a treatment',
    'fitness/equinox/spa',
  );
  // Reads the same text again for places near home. It may return no cards, hence the empty
  // fallback below, while its text is still appended. With the gym's card in front, a reply has at
  // most four.
  const nearby = answerNearby(question);
  return {
    text: `${bonus}You can book a treatment at an Equinox spa right here.\n\n${nearby.text}`,
    cards: [card, ...(nearby.cards ?? [])],
  };
}
