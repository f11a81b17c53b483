export interface CardSwitchingOptions {
  sessionId: string;
  clientId?: string;
  merchantIds: (number | string)[];
  useSearch?: boolean;
  useCategories: boolean;
  /** Makes the program's card the stored one at a merchant, or shares the receipts of the member's account there. */
  product: 'card_switcher' | 'receipts';
  /** Where in the app the kit was opened. */
  entryPoint: string;
  environment: 'production' | 'development';
}

export interface CardSwitchingEvents {
  'knot:onSuccess': { merchant: string };
  'knot:onError': { errorCode: string; errorDescription: string };
  'knot:onExit': undefined;
}

type EventName = keyof CardSwitchingEvents;

/** The kit that signs members in to their accounts at merchants. */
export interface CardSwitchingKit {
  open(options: CardSwitchingOptions): void;
  addListener<Name extends EventName>(
    name: Name,
    listener: (event: CardSwitchingEvents[Name]) => void,
  ): { remove(): void };
}
