import type { ClosureSummary, RentReporting } from '@core/features/account/types';
import { piece } from '../../kit/world.ts';
import { GOLD_BENEFITS } from '../loyalty/status-levels.ts';
import { ADA_ID, BEN_ID, CORA_ID } from '../start/members.ts';
import { coverUrlOf, getMerchant } from '../town/merchants.ts';

/** What a member has set up around the account. */
interface AccountRecord {
  /** Features that the member has switched off; everything else is on. */
  switchedOff: string[];
  rentReporting: RentReporting;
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
      rentReporting: {
        isEnrolled: true,
        records: [
          {
            id: 'lease-alder-court',
            streetAddress: '48 Alder Court',
            streetAddress2: '5B',
            city: 'Brooklyn',
            state: 'NY',
            zipCode: '11201',
            monthlyRent: 2050,
            dueDate: 1,
            leaseStartDate: '2023-03-01',
            leaseEndDate: '2027-02-28',
          },
        ],
      },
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
      rentReporting: { isEnrolled: false, records: [] },
      closure: {
        statusBenefits: GOLD_BENEFITS.map(({ id, benefitName }) => ({ id, benefitName })),
        declinedBenefits: [],
      },
      feedback: [],
      onboarding: ['PAY_RENT', 'CARD_LINKING', 'BENEFITS', 'REWARDS'].map((action) => step(action, 'COMPLETE')),
    },
    [BEN_ID]: {
      switchedOff: ['NEIGHBORHOOD_BENEFITS'],
      rentReporting: { isEnrolled: false, records: [] },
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
    rentReporting: { isEnrolled: false, records: [] },
    closure: { statusBenefits: blue, declinedBenefits: [] },
    feedback: [],
    onboarding: [step('PAY_RENT'), step('CARD_LINKING'), step('BENEFITS'), step('REWARDS')],
  };
  return all[memberId];
}
