import type { ClosureSummary } from '@core/features/account/types';
import { piece } from '../../kit/world.ts';
import { GOLD_BENEFITS } from '../loyalty/status-levels.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { coverUrlOf, getMerchant } from '../town/merchants.ts';

/** What a member has set up around the account. */
interface AccountRecord {
  /** Features that the member has switched off; everything else is on. */
  switchedOff: string[];
  closure: ClosureSummary;
  /** When the member asked to close the account. */
  closureRequestedAt?: string;
  feedback: { rating: number; message: string; at: string }[];
  onboarding: { actionType: string; status: string }[];
}

const picture = (merchantId: string) => coverUrlOf(getMerchant(merchantId), { width: 240, height: 240 });

const blue = [
  { id: 'rent-points', benefitName: 'Points on rent' },
  { id: 'transfers', benefitName: 'Point transfers to partners' },
];

const step = (actionType: string, status = 'INCOMPLETE') => ({ actionType, status });

const records = piece(
  'account',
  (): Record<string, AccountRecord> => ({
    [ADA_ID]: {
      switchedOff: [],
      closure: {
        statusBenefits: [
          ...blue,
          { id: 'dining-bonus', benefitName: 'Double points on dining' },
          { id: 'class-credit', benefitName: 'A free class each month' },
        ],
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
      },
      feedback: [],
      onboarding: [step('PAY_RENT', 'COMPLETE'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
    },
    [CORA_ID]: {
      switchedOff: [],
      closure: {
        statusBenefits: GOLD_BENEFITS.map(({ id, benefitName }) => ({ id, benefitName })),
        declinedBenefits: [],
      },
      feedback: [],
      onboarding: ['PAY_RENT', 'CARD_LINKING', 'BENEFITS', 'REWARDS'].map((action) => step(action, 'COMPLETE')),
    },
    [BEN_ID]: {
      switchedOff: ['NEIGHBORHOOD_BENEFITS'],
      closure: { statusBenefits: blue, declinedBenefits: [] },
      feedback: [],
      onboarding: [step('PAY_RENT'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
    },
  }),
);

export function accountOf(world: Parameters<typeof records>[0], memberId: string): AccountRecord {
  const all = records(world);
  all[memberId] ??= {
    switchedOff: [],
    closure: { statusBenefits: blue, declinedBenefits: [] },
    feedback: [],
    onboarding: [step('PAY_RENT'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
  };
  return all[memberId];
}
