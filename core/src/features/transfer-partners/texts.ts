export const transferPartnerStrings = {
  ACCOUNT_ERROR: 'Failed to load account details. Please refresh or try again later.',
  ACCOUNT_OPTIONS: 'Account options',
  ACCOUNT_PENDING: 'Your account is in the process of being linked. This could take up to 48 hours.',
  ACCOUNT_LINKED: 'Your account is linked',
  BA_CLUB_ACCOUNT_WARNING:
    'The account you linked is a British Airways account and needs to be a British Airways Club account. Please relink your account.',
  ZELK_POINTS: 'Zelk Points',
  COMING_SOON: 'Coming soon',
  ENROLL_OR_LINK: 'Enroll or link accounts',
  ERROR: 'Error',
  LINK_ACCOUNT: 'Link account',
  LINKED_ACCOUNT: 'Linked account',
  LINKED: 'Linked',
  NAME_MISMATCH_WARNING:
    'The account name on this linked account does not match your Zelk account. Please unlink and relink to an account with the same name.',
  PENDING: 'Pending',
  VELLORA_RATE_WARNING: 'Transfer at current rate',
  TRANSFER_POINTS: 'Transfer points',
  TRY_RELINK: 'Try to relink',
  UNLINK_ACCOUNT: 'Unlink account',
  LINKED_NO_DETAILS: 'Your Rewards account is linked',
} as const;
