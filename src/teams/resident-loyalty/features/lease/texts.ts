import type { LeaseStage, LeaseStatus } from '@core/features/leases/rules';
import { getLeaseStage } from '@core/features/leases/rules';
import { LeaseRenewalStatus, NewLeaseStatus, VacateReason } from '@core/features/leases/statuses';

const STAGE_TEXTS: Record<LeaseStage, string> = {
  undecided: 'Review your offer and tell your property if you’re staying.',
  pending: 'Your property is reviewing your request.',
  preparing: 'Your property is preparing your lease.',
  ready: 'Your lease is ready to sign.',
  'awaiting-roommates': 'You’ve signed. We’re waiting on your roommates.',
  'awaiting-property': 'We’re waiting on your property to countersign.',
  complete: 'Your lease is confirmed. You’re all set.',
  vacating: 'Your property knows you’re moving out and will be in touch about next steps.',
  closed: 'This offer is no longer open. Contact your leasing office to talk about your options.',
};

const KNOWN_STATUSES: string[] = [...Object.values(LeaseRenewalStatus), ...Object.values(NewLeaseStatus)];

/** One of an unknown status can't be taken here, but nothing says how it ended. */
export const isKnownStatus = (status: LeaseStatus) => KNOWN_STATUSES.includes(status);

export function describeStatus(status: LeaseStatus): string {
  if (status === 'esign_off_approved') return 'You’re approved! Your property will be in touch to sign.';
  if (!isKnownStatus(status)) return 'Contact your leasing office for the latest on your lease.';
  return STAGE_TEXTS[getLeaseStage(status)];
}

export const VACATE_REASONS = [
  { id: VacateReason.buying, label: 'I’m buying a home' },
  { id: VacateReason.moving, label: 'I’m moving to another city' },
  { id: VacateReason.bigger, label: 'I need more space' },
  { id: VacateReason.other, label: 'Something else' },
];

const SIGNING_FAQS = [
  {
    question: 'When do I get my reward?',
    answer:
      'If your offer comes with one, deposit it from Awards on My Home once everyone has signed. A rent concession arrives on its own when the lease starts.',
  },
  { question: 'Can I change my reward?', answer: 'Yes, until your property countersigns the lease.' },
];

export const FAQS = {
  'lease-renewal': [
    {
      question: 'What happens after I confirm?',
      answer: 'We tell your property which term you chose, and they prepare a lease for you and any roommates to sign.',
    },
    ...SIGNING_FAQS,
    {
      question: 'What if I miss the deadline?',
      answer: 'The offer expires. Your leasing office may be able to send a new one.',
    },
  ],
  'new-lease': [
    { question: 'Who needs to sign?', answer: 'Everyone on the lease signs first, then your property countersigns.' },
    ...SIGNING_FAQS,
  ],
  'my-lease': [
    {
      question: 'When can I renew?',
      answer: 'Your property’s offer will show up on My Home, usually two to three months before your lease ends.',
    },
    {
      question: 'How do I add or remove a roommate?',
      answer: 'Contact your leasing office. Their changes will show up here.',
    },
  ],
};
