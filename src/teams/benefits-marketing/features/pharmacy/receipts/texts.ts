/** Why it is worth keeping an account linked. */
export const LINK_BENEFITS = [
  { id: 'automaticReceipts', title: 'Automatic receipts', text: 'No photos or paper to keep' },
  { id: 'fasterReimbursements', title: 'Faster reimbursements', text: 'We find the eligible items for you' },
  { id: 'secureConnection', title: 'Secure connection', text: 'Your password stays with the store' },
] as const;
