/*
 * Holds what each member has set or left around the account, from switched-off features and
 * waiting offers to feedback and first steps. Three members start with records of their own, and
 * accountOf creates an empty one for anybody else at the first request. Callers get the stored
 * record itself, so what they change in it stays in the world.
 */
import type { DeclinedBenefit } from '@core/features/account/types';
import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { coverUrlOf, getMerchant } from '../town/merchants.ts';

/** What a member has set up around the account. */
interface AccountRecord {
  /** Features that the member has switched off; everything else is on. */
  switchedOff: string[];
  /** Offers that wait for the member. */
  declinedBenefits: DeclinedBenefit[];
  /** When the member asked to close the account. */
  closureRequestedAt?: string;
  feedback: { rating: number; message: string; at: string }[];
  onboarding: { actionType: string; status: string }[];
}

const picture = (merchantId: string) => coverUrlOf(getMerchant(merchantId), { width: 240, height: 240 });

/**
 * Steps start as incomplete unless a status is given, which is why only finished ones name it.
 */
const step = (actionType: string, status = 'INCOMPLETE') => ({ actionType, status });

const records = piece(
  'account',
  (): Record<string, AccountRecord> => ({
    [ADA_ID]: {
      switchedOff: [],
      declinedBenefits: [
        {
          id: 'osteria-lina',
          benefit: {
            title: `Earn 3X points at ${getMerchant('osteria-lina').name}, two minutes from your door.`,
            ctaText: 'Dinner around the corner',
            heroImageUrl: picture('osteria-lina'),
          },
        },
        {
          id: 'form-pilates',
          benefit: {
            title: `One class a month at ${getMerchant('form-pilates').name} is on us.`,
            ctaText: 'Your free class',
            heroImageUrl: picture('form-pilates'),
          },
        },
      ],
      feedback: [],
      onboarding: [step('PAY_RENT', 'COMPLETE'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
    },
    [CORA_ID]: {
      switchedOff: [],
      declinedBenefits: [],
      feedback: [],
      onboarding: ['PAY_RENT', 'CARD_LINKING', 'BENEFITS', 'REWARDS'].map((action) => step(action, 'COMPLETE')),
    },
    [BEN_ID]: {
      switchedOff: ['NEIGHBORHOOD_BENEFITS'],
      declinedBenefits: [],
      feedback: [],
      onboarding: [step('PAY_RENT'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
    },
  }),
);

/**
 * The type of the world is taken from the records' own parameter, so it follows whatever piece
 * expects.
 */
export function accountOf(world: Parameters<typeof records>[0], memberId: string): AccountRecord {
  const all = records(world);
  // Fills the slot only when it is empty, so later calls return the same object with its changes.
  // A new member has everything switched on, no offers and four open steps.
  all[memberId] ??= {
    switchedOff: [],
    declinedBenefits: [],
    feedback: [],
    onboarding: [step('PAY_RENT'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
  };
  return all[memberId];
}
