import type { RideshareModalState } from '@core/features/rides/link-state';

interface LinkingSheetTexts {
  type: RideshareModalState;
  title: string;
  body: string;
  buttonText: string;
  warningText?: string;
}

const SAME_PHONE = 'Your Zelk and Lyft accounts must use the same phone number in order to link.';

export const rideshareModalStates: { [State in RideshareModalState]: LinkingSheetTexts & { type: State } } = {
  UNLINKED: {
    type: 'UNLINKED',
    title: 'Link your Lyft account',
    body: 'Your Zelk account will be linked with the Lyft account associated with the phone number listed below',
    buttonText: 'Confirm & link accounts',
    warningText: SAME_PHONE,
  },
  PENDING: {
    type: 'PENDING',
    title: 'Account linking requested',
    body: 'Please go to the Lyft app to complete the linking.',
    buttonText: 'Open Lyft app',
    warningText: SAME_PHONE,
  },
  LINKED: {
    type: 'LINKED',
    title: 'Unlink your Lyft account',
    body: 'You are currently linked with the Lyft account associated with the phone number below. Go to Lyft to manage accounts.',
    buttonText: 'Go to Lyft',
  },
  ACCOUNT_ALREADY_LINKED: {
    type: 'ACCOUNT_ALREADY_LINKED',
    title: 'Lyft account already linked',
    body: 'It appears your account is already linked. Please refresh.',
    buttonText: 'Go to Lyft',
  },
  ACCOUNT_DOES_NOT_EXIST: {
    type: 'ACCOUNT_DOES_NOT_EXIST',
    title: 'Lyft account not found',
    body: 'We couldn’t find a Lyft account associated with the phone number below. Please create a Lyft account to earn points on rides.',
    buttonText: 'Go to Lyft',
  },
};

/** Refusals of a link request that the sheet explains itself. */
export const rideshareErrors = {
  ACCOUNT_DOES_NOT_EXIST: 'ACCOUNT_DOES_NOT_EXIST',
  ACCOUNT_ALREADY_LINKED: 'ACCOUNT_ALREADY_LINKED',
} as const;

export const emptyStateMessage = {
  title: 'Lyft account status unavailable',
  subtitle: "We're having trouble reaching Lyft. Try again in a moment.",
};

export const noLoyaltyInfoMessage = {
  title: 'Points info unavailable',
  subtitle: "We're having trouble loading your earning rate. Try again in a moment.",
};

export const signInMessage = {
  title: 'Sign in to see your Lyft account status',
  subtitle: 'Sign in to view your account status and earn points on every ride.',
};
