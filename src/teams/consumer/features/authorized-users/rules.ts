import { legalNameSchema } from '@app/teams/consumer/features/card-application/form-rules';
import type { AuthorizedUserInvitation, InvitedPerson } from '@core/features/zelk-card/authorized-user-types';
import { getStaticCardArtUrl } from '@core/features/zelk-card/products';
import type { AuthorizedUserDetails, CardMoney, CardProductDesign } from '@core/features/zelk-card/types';
import { CardDesign, InvitationStatus } from '@core/features/zelk-card/vocabulary';
import { email as EMAIL } from '@core/services/text/patterns';
import { toLocalDay } from '@core/services/time/calendar-date';
import { parseDateEntry } from '@core/services/time/date-entry';
import { wait } from '@core/services/utilities/wait';
import type { BadgeColor } from '@kit/controls/badges/badge-style';
import * as z from '@platform/validation/zod.ahead';

export const MAX_AUTHORIZED_USERS = 5;
export const MINIMUM_AGE = 13;
const ADULT_AGE = 18;
const OLDEST_AGE = 120;

export interface AuthorizedUserFormValues {
  firstName: string;
  lastName: string;
  /** MM/DD/YYYY */
  dateOfBirth: string;
  email: string;
  cardDesign?: CardDesign;
}

/** "04/12/1993" becomes "1993-04-12"; text that isn't a date becomes empty. */
export const formatDateForApi = (dateOfBirth = '') => parseDateEntry(dateOfBirth) ?? '';

/** False for text that isn't a date. A February 29 birthday falls on March 1 in a common year. */
function isYoungerThan(years: number, dateOfBirth: string | undefined, now: Date) {
  const date = formatDateForApi(dateOfBirth);
  if (!date) return false;
  const born = toLocalDay(date);
  return now < new Date(born.getFullYear() + years, born.getMonth(), born.getDate());
}

export const isUnder18 = (dateOfBirth?: string, now = new Date()) => isYoungerThan(ADULT_AGE, dateOfBirth, now);

export const isUnderMinimumAge = (dateOfBirth?: string, now = new Date()) =>
  isYoungerThan(MINIMUM_AGE, dateOfBirth, now);

export const isEligibleUnder18AuthorizedUser = (dateOfBirth?: string, now = new Date()) =>
  !isUnderMinimumAge(dateOfBirth, now) && isUnder18(dateOfBirth, now);

export const personSchema = legalNameSchema
  .extend({
    dateOfBirth: z
      .string()
      .refine((text) => isYoungerThan(OLDEST_AGE, text, new Date()), 'Please enter a valid date (MM/DD/YYYY)')
      .refine((text) => !isUnderMinimumAge(text), `Authorized users must be at least ${MINIMUM_AGE} years old`),
    email: z
      .string()
      .trim()
      .refine((text) => text === '' || EMAIL.test(text), 'Enter a valid email address'),
  })
  .refine(({ email, dateOfBirth }) => email !== '' || isUnder18(dateOfBirth), {
    path: ['email'],
    message: 'Enter their email so we can send the invite',
  });

export const toInvitedPerson = (values: AuthorizedUserFormValues): InvitedPerson => ({
  firstName: values.firstName,
  lastName: values.lastName,
  dateOfBirth: formatDateForApi(values.dateOfBirth),
  role: isUnder18(values.dateOfBirth) ? 'CHILD' : 'PARTNER',
  ...(values.email ? { email: values.email } : {}),
  ...(values.cardDesign ? { cardDesign: values.cardDesign } : {}),
});

export const fullNameOf = ({ firstName, lastName }: { firstName: string; lastName: string }) =>
  `${firstName} ${lastName}`;

export const hasRoomForAnother = (users: AuthorizedUserInvitation[]) =>
  users.filter(({ status }) => status !== InvitationStatus.CANCELLED).length < MAX_AUTHORIZED_USERS;

/** A person needs only one, also after a press whose response was lost. The list may leave out when they were born. */
export const findUnsentInvitation = (users: AuthorizedUserInvitation[], person: InvitedPerson) =>
  users.find(
    (user) =>
      user.status === InvitationStatus.UNSENT &&
      (!user.dateOfBirth || user.dateOfBirth === person.dateOfBirth) &&
      fullNameOf(user) === fullNameOf(person),
  );

/** Sending one invitation sends all that are unsent. */
export const namesOfUnsent = (users: AuthorizedUserInvitation[]) =>
  users
    .filter(({ status }) => status === InvitationStatus.UNSENT)
    .map(fullNameOf)
    .join(' and ');

const BADGES = new Map<string, { content: string; color: BadgeColor }>([
  [InvitationStatus.UNSENT, { content: 'Unsent', color: 'secondary' }],
  [InvitationStatus.ON_HOLD, { content: 'Invite scheduled', color: 'secondary' }],
  [InvitationStatus.PENDING, { content: 'Invite pending', color: 'warning' }],
  [InvitationStatus.PENDING_REVIEW, { content: 'Pending review', color: 'warning' }],
  [InvitationStatus.ACCEPTED, { content: 'Invite accepted', color: 'success' }],
  [InvitationStatus.CANCELLED, { content: 'Invite canceled', color: 'error' }],
]);

export const getStatusBadgeProps = (status: string) =>
  BADGES.get(status) ?? { content: status, color: 'secondary' as const };

export function getAuthorizedUserDisclosureLinks(details?: AuthorizedUserDetails) {
  const links = (details?.benefits ?? [])
    .flatMap(({ disclosureTitle: label, disclosureLink: url }) => (label && url ? [{ label, url }] : []))
    .map((link, index) => ({ marker: String(index + 1), ...link }));
  const { feeDisclosureTitle: label, feeDisclosureLink: url } = details ?? {};
  return label && url ? [...links, { marker: '†', label, url }] : links;
}

export const getAuthorizedUserDisclosureLinkByMarker = (details: AuthorizedUserDetails | undefined, marker: string) =>
  getAuthorizedUserDisclosureLinks(details).find((link) => link.marker === marker);

export function getTotalMonthlySettledSpend(records: { currentMonthSettledSpend?: Partial<CardMoney> | null }[]) {
  const spends = records.flatMap(({ currentMonthSettledSpend }) => currentMonthSettledSpend ?? []);
  const cents = spends.reduce((total, { amount }) => total + Math.round(Number(amount ?? 0) * 100), 0);
  return { amount: cents / 100, currencyCode: spends[0]?.currencyCode ?? 'USD', hasSpendData: spends.length > 0 };
}

interface CardArtSources {
  physicalCard?: { cardArtUrl?: string; cardProduct?: string };
  cardDesign?: CardDesign;
  matchingProduct?: { cardProduct?: string; designs?: CardProductDesign[] };
  defaultCardArtUrl?: string;
}

export const getAuthorizedUserCardArtUrl = ({
  physicalCard,
  cardDesign,
  matchingProduct,
  defaultCardArtUrl,
}: CardArtSources) =>
  physicalCard?.cardArtUrl ||
  matchingProduct?.designs?.find((design) => cardDesign && design.cardDesign === cardDesign)?.cardImageUrl ||
  defaultCardArtUrl ||
  getStaticCardArtUrl(physicalCard?.cardProduct ?? matchingProduct?.cardProduct);

export const toCardDesignOption = ({ cardDesign, cardImageUrl, ...design }: Partial<CardProductDesign>) => ({
  ...design,
  label: design.designName?.split(' ')[0] ?? '',
  value: cardDesign ?? CardDesign.STANDARD_PACKAGING,
  cardArtUrl: cardImageUrl,
});

export type CardDesignOption = ReturnType<typeof toCardDesignOption>;

interface NextStepsFacts {
  hasNoInvitation: boolean;
  email?: string;
  shippingAddress: string;
  isLoadingAddress: boolean;
}

export function getWhatHappensNextSteps({ hasNoInvitation, email, shippingAddress, isLoadingAddress }: NextStepsFacts) {
  const shipped = {
    title: 'Physical card shipped',
    description: isLoadingAddress ? 'Loading shipping address...' : `To ${shippingAddress}`,
  };
  if (!hasNoInvitation)
    return [{ title: 'Invite sent to authorized user', description: `Sent to ${email ?? ''}`.trim() }, shipped];
  return [
    shipped,
    {
      title: 'You activate their physical card',
      description: "You'll need to activate the physical card for your authorized user once it arrives",
    },
  ];
}

const USER_ID_TRIES = 10;
const USER_ID_WAIT_MS = 500;

/** The issuer creates the user shortly after the invitation is sent. Gives up quietly; a failed read is a miss. */
export async function waitForAuthorizedUserId(
  invitationId: string,
  refetch: () => Promise<{ data?: Pick<AuthorizedUserInvitation, 'invitationId' | 'cardlessUserUuid'>[] }>,
  isWanted: () => boolean,
) {
  for (let tries = 0; tries < USER_ID_TRIES && isWanted(); tries++) {
    const answer = await refetch().catch(() => undefined);
    const userId = answer?.data?.find((user) => user.invitationId === invitationId)?.cardlessUserUuid;
    if (userId) return userId;
    await wait(USER_ID_WAIT_MS);
  }
  return undefined;
}
