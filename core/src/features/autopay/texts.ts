export const AUTOPAY_SPLIT_MESSAGES = {
  requiresTotal100: 'Your property requires autopay to total 100% to run and can be split among anyone on your lease',
  canEnrollFully: 'You can now enroll in autopay fully',
  remainingRequired: (percent: number) =>
    `The remaining ${percent}% of your unit's balance is required for autopay to run`,
  otherMembersSetup: (percent: number) =>
    `Other members of your household have set up Autopay for ${percent}% of the balance`,
  splitMessage: (day: string, state: string) => `Split autopay is ${state} for your unit on the ${day} of every month.`,
  clickForDetails: 'Click to see more details.',
  autopayTitle: (unit: string, state: string) => `Autopay ${state} for Unit ${unit}`,
  currentUserAutopay: (amount: string) => `• You have an autopay set to ${amount}`,
  otherMemberAutopay: (name: string, amount: string) => `• ${name} has set their autopay to ${amount}`,
  turnOffWarning100:
    'Your property requires autopay at 100% of the balance. Turning off your portion will deactivate it for all residents in the unit.',
  manualPaymentsRequired: "You'll need to make manual payments each month.",
  turnOffTitle: 'Turn off autopay?',
  sameDayAutopayMessage: (date: string) =>
    `Important: Your autopay won't run until ${date}. To avoid a missed payment, make a one-time payment today, if you have an open balance.`,
  roommateFullAutopay: (name: string, day: string) =>
    `${name} has full autopay set to run on the ${day} of every month.`,
};

export const AUTOPAY_STATUS_BADGES = { pending: 'Pending', active: 'Autopay on' } as const;

export const AUTOPAY_AMOUNT_DISPLAY = {
  percentageBalance: (percent: number) => `${percent}% balance due`,
  payFullBalance: 'Pay full balance',
  notAvailable: 'N/A',
};

export const DEFAULT_RESIDENT_NAME = 'Someone';
export const AUTOPAY_SCHEDULING_TIMEZONE = 'America/New_York';
