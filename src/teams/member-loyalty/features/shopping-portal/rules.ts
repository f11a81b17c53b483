/*
 * Holds the portal's decisions as functions without side effects. One table maps a link status to
 * the texts, the next sheet and the haptic, and small getters read it, so a status is described in
 * one place. The rest prepares data for requests and lists: plain search text, rewards with their
 * merchant, an even number of cells and the next payout day.
 */
import * as patterns from '@core/services/text/patterns';
import { formatDate } from '@core/services/time/date-pattern';
import type { HapticKind } from '@platform/haptics/types';
import {
  AccountLinkStatusEnum,
  type AffiliateAccount,
  type GridFiller,
  type MerchantRewardItem,
  type PortalMerchant,
} from './types';

type Status = AffiliateAccount['accountLinkStatus'];

export const isLinkingCompleteStatus = (status?: Status) => status === AccountLinkStatusEnum.USER_LINKED_PAYMENT_SET;
export const isLinkingInProgressStatus = (status?: Status) => status === AccountLinkStatusEnum.USER_LINK_IN_PROGRESS;
/**
 * The remainder of the two states above, so an unknown or absent status counts as incomplete.
 */
export const isLinkingIncompleteStatus = (status?: Status) =>
  !isLinkingCompleteStatus(status) && !isLinkingInProgressStatus(status);

export type LinkAccountVariant = 'create-or-link-account' | 'link-account' | 'update-payment-method';
export type LinkingStatusId = 'linked' | 'linked-payment-set' | 'linking-failed-rakuten' | 'linking-failed-zelk';

interface AccountStatusContent {
  title?: string;
  actionText: string;
}

interface StatusRule {
  /** What leads on from this state: the account area's texts and the sheet that its action opens. */
  next?: { content: AccountStatusContent; variant: LinkAccountVariant };
  haptic?: HapticKind;
}

const getStarted = {
  content: { title: 'Your Zelk and Rakuten accounts must use the same email to link.', actionText: 'Get started' },
  variant: 'create-or-link-account',
} as const;
const linkAccount = {
  content: { title: 'Link your Rakuten account', actionText: 'Link account' },
  variant: 'link-account',
} as const;
const updatePaymentMethod = {
  content: { actionText: 'Update your payment method' },
  variant: 'update-payment-method',
} as const;

/**
 * Partial, because the service may send a status without a rule. `USER_LINKED_PAYMENT_SET` has no
 * `next`, as nothing is left to do, and `USER_LINK_IN_PROGRESS` has no entry, as the member can
 * only wait. A `next` here also decides which failure sheet `getStatusSheetToShow` picks.
 */
const STATUS_RULES: Partial<Record<Status, StatusRule>> = {
  NO_USER: { next: getStarted, haptic: 'notificationError' },
  USER_INELIGIBLE: { next: getStarted, haptic: 'notificationError' },
  USER_NOT_LINKED: { next: linkAccount, haptic: 'notificationError' },
  USER_LINK_FAILED: { next: linkAccount, haptic: 'notificationError' },
  USER_LINKED_PAYMENT_NOT_SET: { next: updatePaymentMethod, haptic: 'notificationWarning' },
  USER_LINKED_PAYMENT_SET: { haptic: 'notificationSuccess' },
};

/**
 * The status is text from the service, so only the table's own keys count; a plain lookup of
 * `toString` would return an inherited function.
 */
const ruleOf = (status: Status) => (Object.hasOwn(STATUS_RULES, status) ? STATUS_RULES[status] : undefined);

export const getAccountStatusContent = (status: Status): AccountStatusContent | undefined =>
  ruleOf(status)?.next?.content;
export const getLinkAccountSheetFromStatus = (status: Status) => ruleOf(status)?.next?.variant;
export const getHapticFeedbackForStatus = (status: Status) => ruleOf(status)?.haptic;

/** What the member is told after a link request: the state before it and the one that it led to. */
export function getStatusSheetToShow({ prev, current }: { prev?: Status; current: Status }): LinkingStatusId {
  if (isLinkingCompleteStatus(current)) {
    // With the account linked before and only the payment method missing, the news is the payment
    // method; from any other state it is the link itself.
    return prev === AccountLinkStatusEnum.USER_LINKED_PAYMENT_NOT_SET ? 'linked-payment-set' : 'linked';
  }
  // A state with a next step is one that the member can act on, such as `USER_INELIGIBLE`. One
  // without, such as `USER_LINK_IN_PROGRESS` or an unknown status, gets the other sheet.
  return getLinkAccountSheetFromStatus(current) ? 'linking-failed-rakuten' : 'linking-failed-zelk';
}

export const EMAIL_REGEX = patterns.email;
export const emailIsValid = (value?: string | null) => Boolean(value) && EMAIL_REGEX.test(String(value).toLowerCase());

/** A merchant without rewards contributes nothing. */
export const flattenMerchantRewards = (merchants: readonly PortalMerchant[]): MerchantRewardItem[] =>
  merchants.flatMap((merchant) => (merchant.rewards ?? []).map((reward) => ({ ...reward, merchantDetails: merchant })));

/** By what replaces them. Phones type many of these by themselves. */
const SMART_CHARACTERS: [plain: string, smart: string][] = [
  ["'", '\u2018\u2019\u201A\u201B'],
  ['"', '\u201C\u201D\u201E\u201F'],
  ['-', '\u2013\u2014\u2212'],
  ['...', '\u2026'],
  [' ', '\u00A0\u202F'],
  ['*', '\u2022\u00B7'],
  ['(tm)', '\u2122'],
  ['(c)', '\u00A9'],
  ['(r)', '\u00AE'],
  ['x', '\u00D7'],
  ['/', '\u00F7'],
  ['1/4', '\u00BC'],
  ['1/2', '\u00BD'],
  ['3/4', '\u00BE'],
  ['<<', '\u00AB'],
  ['>>', '\u00BB'],
  ['', '\u200B\u200C\u200D\uFEFF'],
  ['{', '\u2774'],
  ['}', '\u2775'],
];

/**
 * The table turned round, with one entry per character: both U+201C and U+201D lead to the
 * straight double quote.
 */
const PLAIN_BY_CHARACTER = new Map(
  SMART_CHARACTERS.flatMap(([plain, smart]) => [...smart].map((character) => [character, plain] as const)),
);

/**
 * Needs `??`, not `||`: zero-width characters map to an empty string, which must replace them. One
 * character may become several, so "½–off™" turns into "1/2-off(tm)" and the text can grow.
 */
export const normalizeSmartCharacters = (text: string) =>
  [...text].map((character) => PLAIN_BY_CHARACTER.get(character) ?? character).join('');

/** A list becomes one parameter per element, an absent value none. */
export const toSearchParams = (record: Record<string, unknown>) =>
  new URLSearchParams(
    Object.entries(record).flatMap(([name, value]) => {
      // Zero, false and an empty string are values and are sent; only null and undefined drop out.
      // An empty list has no elements and so sends nothing.
      const values = Array.isArray(value) ? value : [value].filter((single) => single !== undefined && single !== null);
      return values.map((single) => [name, normalizeSmartCharacters(String(single))]);
    }),
  );

/**
 * One fixed id is enough, because `makeEven` adds at most one filler to a list.
 */
const FILLER: GridFiller = { rewardId: 'dummy-1', isDummy: true };

/**
 * Fills the last row of a two-column grid: three items become four, and four come back as the same
 * array. An empty list stays empty, so the grid can still show its empty state.
 */
export const makeEven = <Item>(items: Item[]): (Item | GridFiller)[] =>
  items.length % 2 === 0 ? items : [...items, FILLER];

/** Months of the quarterly payouts, each on the 15th. */
const PAYOUT_MONTHS = [1, 4, 7, 10];

/** "02/15/2027", on the device's calendar. */
export function getNextPayoutDate(day = new Date()): string {
  // Drops the time of day, so that a payout dated midnight today isn't already past.
  const today = new Date(day.getFullYear(), day.getMonth(), day.getDate());
  // Months count from 0, so 1 is February. Month 13 rolls over into February of the next year: on
  // 2026-11-16 the four dates of 2026 are past, and the fifth gives 02/15/2027.
  const payouts = [...PAYOUT_MONTHS, 13].map((month) => new Date(day.getFullYear(), month, 15));
  // The dates ascend, so the first match is the nearest. For a valid day the last one is always
  // ahead, and the fallback only satisfies the type.
  return formatDate(payouts.find((payout) => payout >= today) ?? today, 'MM/DD/YYYY');
}
