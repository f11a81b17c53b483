import type { LyftBenefit } from '@core/features/rides/link-requests';
import { decline, refuse } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { findMember } from '../identity/people.ts';
import { BEN_ID, CORA_ID, DEV_ID, members } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';

/** What Lyft knows of a member, by their phone number. */
export interface LyftAccount {
  /** `REQUESTED`: Zelk asked, and the member hasn't agreed in the Lyft app yet. */
  link: 'NONE' | 'UNLINKED' | 'REQUESTED' | 'LINKED';
  cashCents: number;
  claimedBenefits: string[];
  /** Conversions of points, by the token that the Lyft app sends once per press. */
  conversions: Record<string, { points: number; cents: number }>;
}

const newAccount = (link: LyftAccount['link'], cashCents = 0): LyftAccount => ({
  link,
  cashCents,
  claimedBenefits: [],
  conversions: {},
});

export const lyftAccounts = piece(
  'lyft-accounts',
  (): Record<string, LyftAccount> => ({
    [BEN_ID]: newAccount('LINKED', 7_00),
    [CORA_ID]: newAccount('LINKED'),
    [DEV_ID]: newAccount('NONE'),
  }),
);

export function lyftAccountOf(world: World, memberId: string): LyftAccount {
  const all = lyftAccounts(world);
  all[memberId] ??= newAccount('UNLINKED');
  return all[memberId];
}

/** Points for each dollar of a ride. */
export const LYFT_RATES = {
  OTHER_CARDS: 2,
  OTHER_ZELK_CARDS: 3,
  ZELK_MC_CARDLESS_SAPREL: 3,
  ZELK_MC_CARDLESS_TOLVO: 4,
  ZELK_MC_CARDLESS_ELBRIN: 5,
};

/** A linked member earns by the best card of their wallet, whichever card pays. */
export function lyftPointsFor(world: World, memberId: string, cents: number): number {
  const rates = accountsOf(world, memberId).wallet.creditCards.map(({ isZelkCard, cardProduct }) =>
    isZelkCard
      ? (LYFT_RATES[cardProduct as keyof typeof LYFT_RATES] ?? LYFT_RATES.OTHER_ZELK_CARDS)
      : LYFT_RATES.OTHER_CARDS,
  );
  return Math.floor((cents * Math.max(LYFT_RATES.OTHER_CARDS, ...rates)) / 100);
}

export const memberByPhone = (world: World, phoneNumber: string) =>
  members(world).find((member) => member.phoneNumber === phoneNumber);

/** The member agrees in the Lyft app. */
export function requestLink(world: World, memberId: string) {
  const account = lyftAccountOf(world, memberId);
  if (account.link === 'NONE') {
    const phone = findMember(world, memberId)?.phoneNumber;
    throw refuse({ status: 404, code: 'ACCOUNT_DOES_NOT_EXIST', message: `No Lyft account for ${phone}` });
  }
  if (account.link === 'LINKED') throw refuse({ status: 409, code: 'ACCOUNT_ALREADY_LINKED' });
  account.link = 'REQUESTED';
}

interface Benefit {
  title: string;
  description: string;
  cents: number;
  /** Only for members who have a home to ride to. */
  needsHome?: boolean;
}

const BENEFITS: Readonly<Record<string, Benefit>> = {
  'ride-credit': {
    title: '$10 in Lyft Cash',
    description: 'A welcome gift for linked members, good on any ride',
    cents: 10_00,
  },
  'vellora-ride-credit': {
    title: '$5 in Lyft Cash',
    description: 'Your ride home from this month’s member day',
    cents: 5_00,
    needsHome: true,
  },
};

function requireBenefit(benefitType = '') {
  const benefit = Object.hasOwn(BENEFITS, benefitType) ? BENEFITS[benefitType] : undefined;
  if (!benefit) throw decline('BENEFIT_NOT_FOUND', 'This benefit is no longer available.', 404);
  return benefit;
}

export function benefitOf(world: World, memberId: string, benefitType?: string): LyftBenefit {
  const { title, description, needsHome } = requireBenefit(benefitType);
  const isOpen = !needsHome || findMember(world, memberId)?.home !== undefined;
  const isClaimed = lyftAccountOf(world, memberId).claimedBenefits.includes(benefitType as string);
  const status = isOpen ? 'AVAILABLE' : 'UNAVAILABLE';
  return { benefitType: benefitType as string, title, description, status: isClaimed ? 'CLAIMED' : status };
}

export function claimBenefit(world: World, memberId: string, benefitType: string): LyftBenefit {
  const { cents } = requireBenefit(benefitType);
  if (benefitOf(world, memberId, benefitType).status === 'UNAVAILABLE') {
    throw decline('BENEFIT_UNAVAILABLE', 'This benefit isn’t available for you.', 409);
  }
  const account = lyftAccountOf(world, memberId);
  if (account.link !== 'LINKED') {
    throw decline('LYFT_ACCOUNT_NOT_LINKED', 'Link your Lyft account to claim this benefit.', 409);
  }
  if (account.claimedBenefits.includes(benefitType)) {
    throw decline('BENEFIT_ALREADY_CLAIMED', 'You’ve already claimed this benefit.', 409);
  }
  account.claimedBenefits.push(benefitType);
  account.cashCents += cents;
  return benefitOf(world, memberId, benefitType);
}
