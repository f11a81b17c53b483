export interface CardSwitchingOptions {
  sessionId: string;
  clientId?: string;
  merchantIds: (number | string)[];
  useSearch?: boolean;
  useCategories: boolean;
  product: 'card_switcher';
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

/** The kit that makes the program's card the stored one at a merchant. */
export interface CardSwitchingKit {
  open(options: CardSwitchingOptions): void;
  addListener<Name extends EventName>(
    name: Name,
    listener: (event: CardSwitchingEvents[Name]) => void,
  ): { remove(): void };
}
