import { asPoints, formatCents } from '@core/services/format/money';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { formatNumber } from '@core/services/format/shared-formatters';
import { openSystemLink } from '@platform/links';
import { askPartner } from '@platform/partner-sheet';
import { postToPartner, postToPartnerWithRetry } from '@platform/partner-sheet/post-to-partner';
import { randomUuid } from '@platform/random';
import { areStandInsEnabled } from '@platform/stand-in';
import { Platform } from 'react-native';

export const LYFT_CASH_LINK = 'lyft://points_to_cash_conversion?provider=zelk';
const LYFT_LINK = 'lyft://';

export const LYFT_STORE_PAGE =
  Platform.OS === 'ios'
    ? 'https://apps.apple.com/us/app/lyft/id529379082'
    : 'https://play.google.com/store/apps/details?id=me.lyft.android';

const LYFT = { partner: 'Lyft', icon: 'car-profile-fill' };
const MISSING = { missing: 'Lyft isn’t installed' };

interface PointsOffer {
  points: number;
  cashCents: number;
  offers: { points: number; cents: number }[];
}

/** The simulated app's screen that turns points into Lyft Cash. False if the app isn't installed. */
async function convertPoints(phoneNumber: string): Promise<boolean> {
  const { points, cashCents, offers } = await postToPartner<PointsOffer>('/lyft/points', { phoneNumber });
  const balance = { 'Lyft Cash': formatCents(cashCents), 'Zelk Points': formatNumber(asPoints(points)) };
  const choices = Object.fromEntries(
    offers.map((offer) => [
      `${offer.points}`,
      { title: `${formatCents(offer.cents)} in Lyft Cash`, note: `${formatNumber(asPoints(offer.points))} points` },
    ]),
  );
  const title = offers.length > 0 ? 'Add Lyft Cash with Zelk Points' : 'You need 1,000 points to add Lyft Cash';
  const choice = await askPartner({ ...LYFT, title, details: balance, choices, simulate: MISSING });
  if (choice === 'missing') return false;
  if (choice) {
    const conversion = { phoneNumber, token: randomUuid(), points: Number(choice) };
    const added = await postToPartnerWithRetry<{ cents: number; cashCents: number }>('/lyft/conversions', conversion);
    await askPartner({
      ...LYFT,
      title: `${formatCents(added.cents)} added`,
      message: `You have ${formatCents(added.cashCents)} in Lyft Cash for your next rides.`,
      choices: { done: 'Back to Zelk' },
      cancelLabel: null,
    });
  }
  return true;
}

type LinkState = 'NONE' | 'UNLINKED' | 'REQUESTED' | 'LINKED';

/** What the simulated app shows for each state of the account, and the state that its button leads to. */
const LINK_SCREENS: Record<LinkState, { title: string; message: string; button?: [LinkState, string] }> = {
  NONE: {
    title: 'Create your Lyft account',
    message: 'We’ll use your phone number to sign you in.',
    button: ['UNLINKED', 'Create account'],
  },
  UNLINKED: {
    title: 'No linked accounts',
    message: 'Partner accounts that you link will show up here.',
  },
  REQUESTED: {
    title: 'Zelk wants to link to your Lyft account',
    message: 'You’ll earn Zelk Points on your rides. You can unlink anytime.',
    button: ['LINKED', 'Link accounts'],
  },
  LINKED: {
    title: 'Zelk is linked',
    message: 'You earn Zelk Points on your rides. If you unlink, your points stay yours.',
    button: ['UNLINKED', 'Unlink Zelk'],
  },
};

/** The simulated app's page about linked accounts. False if the app isn't installed. */
async function manageLink(phoneNumber: string): Promise<boolean> {
  const { link } = await postToPartner<{ link: LinkState }>('/lyft/account', { phoneNumber });
  const { title, message, button } = LINK_SCREENS[link];
  const choice = await askPartner<string, 'missing'>({
    ...LYFT,
    title,
    message,
    details: { 'Phone number': formatPhoneNumberIntl(phoneNumber) },
    choices: button ? { [button[0]]: button[1] } : {},
    cancelLabel: 'Back to Zelk',
    simulate: MISSING,
  });
  if (choice === 'missing') return false;
  if (choice) await postToPartnerWithRetry('/lyft/links', { phoneNumber, link: choice });
  return true;
}

/** Fails if the app isn't installed. */
async function openApp(link: string): Promise<boolean> {
  await openSystemLink(link);
  return true;
}

async function openOrShowStore(open: () => Promise<boolean>) {
  try {
    if (await open()) return;
  } catch (error) {
    console.warn('Error opening Lyft app', error);
  }
  try {
    await openSystemLink(LYFT_STORE_PAGE);
  } catch (error) {
    console.warn('Error opening Lyft app store link', error);
  }
}

/** Opens the Lyft app where points become Lyft Cash, or its store page. Never fails. */
export const openLyftCash = (phoneNumber: string) =>
  openOrShowStore(() => (areStandInsEnabled() ? convertPoints(phoneNumber) : openApp(LYFT_CASH_LINK)));

/** Opens the Lyft app, where the member agrees to a link request and manages the link. Never fails. */
export const openLyft = (phoneNumber: string) =>
  openOrShowStore(() => (areStandInsEnabled() ? manageLink(phoneNumber) : openApp(LYFT_LINK)));
