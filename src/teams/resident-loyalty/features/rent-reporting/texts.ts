export const RENT_REPORTING_ERRORS = {
  MOVE_OUT_DATE_WITHIN_THREE_MONTHS:
    'Move out date is within 3 months of your first payment. Please cancel your enrollment and re-enroll with updated lease dates.',
  MOVE_OUT_DATE_BEFORE_MAX_EDITABLE_DATE:
    'Move out date is before our reporting period begins. Please cancel your enrollment and re-enroll with updated lease dates.',
  MOVE_OUT_DATE_AFTER_LEASE_END_DATE: 'Move out date cannot be after the end date of the lease you enrolled with.',
  MOVE_OUT_DATE_BEFORE_LEASE_START_DATE:
    'Move out date cannot be before the start date of the lease you enrolled with.',
} as const;

export const REMOVAL = {
  nothingReported:
    "Canceling your enrollment means your rent payments won't be reported to help build your credit. Since no rent payments have been reported to the credit bureaus, there will be no impact to your credit report.",
  warning:
    'Your on-time rent payments have been reported to credit bureaus. Removal of this may impact your credit score.',
  consequences:
    'By pressing "Remove from credit report," you are cancelling your enrollment of this lease in rent reporting and requesting the removal all reported payments from your credit report.\n\nAfter removal, the credit bureaus prevent us from re-enrolling you in rent reporting for 90 days from the date they delete your records',
  tooLate: 'You may not delete your enrollment after 48 hours! Please reach out to CX for assistance',
  failed: 'There was an error removing your enrollment. Please try again.',
};

export const DISCLAIMER =
  'Results vary. Not every lender or credit score uses rent payments, and a higher score isn’t guaranteed.';

export const FAQS = [
  {
    title: 'What is rent reporting?',
    bodyText:
      'We send your on-time rent payments to the three major credit bureaus, so they count toward your credit history.',
  },
  { title: 'Does it cost anything?', bodyText: 'No. Rent reporting is free for Zelk members.' },
  { title: 'Do you report late payments?', bodyText: 'No. We only report the payments you make on time.' },
  {
    title: 'When will my payments show up?',
    bodyText: 'We report each payment after the month ends. The bureaus can take up to 30 more days to show it.',
  },
  {
    title: 'Can you report my past payments?',
    bodyText: 'Yes. When you enroll, you can add up to 24 months of payments from your current lease.',
  },
  {
    title: 'Why do I need to verify a payment?',
    bodyText:
      'If you paid outside Zelk, we can’t see that payment. Choose it from a linked bank account and we’ll report it.',
  },
  {
    title: 'What happens when my lease ends?',
    bodyText: 'Reporting ends with it. If you renew or move, enroll your new lease once it starts.',
  },
  {
    title: 'What if I move out early?',
    bodyText:
      'There’s nothing to change right away. When we can’t find a month’s payment, we’ll ask you about it, and you can tell us when you moved out.',
  },
  {
    title: 'Can I cancel?',
    bodyText: 'You can remove an enrollment from its details page within 48 hours. After that, contact support.',
  },
];
