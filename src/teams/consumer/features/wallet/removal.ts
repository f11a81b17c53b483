interface Situation {
  isAutopayOn: boolean;
  /** The member holds the program's card. */
  isCardholder: boolean;
  accountCount: number;
  isDefault: boolean;
}

export type RemovalObstacle = 'autopay' | 'default';

/** What keeps a bank account in the wallet. A cardholder's autopay has the card to fall back on. */
export function obstacleToRemoval(situation: Situation): RemovalObstacle | undefined {
  const { isAutopayOn, isCardholder, accountCount, isDefault } = situation;
  if (isAutopayOn && !isCardholder && accountCount <= 1) return 'autopay';
  // Of two accounts the one that stays becomes the default.
  return isDefault && accountCount > 2 ? 'default' : undefined;
}

export const OBSTACLE_ALERTS: Record<RemovalObstacle, { title: string; message: string }> = {
  autopay: {
    title: 'This account is being used for Autopay',
    message:
      'In order to remove this account, first turn off Autopay, or set another bank account as your default account.',
  },
  default: {
    title: 'This is your default account.',
    message: 'To unlink this account, you must select another account as your default.',
  },
};
