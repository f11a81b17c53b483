import { assertStandInsEnabled } from '@platform/stand-in';

/** What a partner's kit would have asked or done, put to whoever tries the app. */
export interface PartnerQuestion<Choice extends string = string> {
  /** The partner or device that is played. */
  partner: string;
  question: string;
  /** Choice → what its button says, in order. */
  choices: Readonly<Record<Choice, string>>;
}

interface Asked extends PartnerQuestion {
  settle: (choice?: string) => void;
}

let asked: Asked | undefined;
const listeners = new Set<() => void>();

function show(next: Asked | undefined) {
  asked = next;
  for (const listener of [...listeners]) listener();
}

/** Resolves to the choice, or to nothing when the sheet was closed or replaced. Rejects in a production build. */
export async function askPartner<Choice extends string>(
  question: PartnerQuestion<Choice>,
): Promise<Choice | undefined> {
  assertStandInsEnabled(question.partner);
  asked?.settle();
  return new Promise((resolve) => {
    const own: Asked = {
      ...question,
      settle(choice) {
        if (asked === own) show(undefined);
        resolve(choice as Choice | undefined);
      },
    };
    show(own);
  });
}

/** For the sheet that draws the questions. */
export const partnerQuestions = {
  current: () => asked,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};
