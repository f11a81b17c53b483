import { assertStandInsEnabled } from '@platform/stand-in';

/** A choice that is shown as a row, such as an account or a card. */
export interface PartnerRow {
  title: string;
  note?: string;
  /** An icon token of the design system. */
  icon?: string;
}

/** One screen of a simulated partner. Write it in the partner's voice: the sheet itself says that it is simulated. */
export interface PartnerQuestion<Choice extends string = string, Simulated extends string = string> {
  partner: string;
  /** An icon token of the design system, shown as the partner's logo. */
  icon: string;
  title: string;
  message?: string;
  /** What the member agrees to, as label → value. */
  details?: Readonly<Record<string, string>>;
  /** What the real partner offers. A text is a button, the first of them the primary one. */
  choices: Readonly<Record<Choice, string | PartnerRow>>;
  /** Failures and rare outcomes, folded under "Simulate". */
  simulate?: Readonly<Record<Simulated, string>>;
  /** "Cancel" unless given; `null` leaves the button out. */
  cancelLabel?: string | null;
  /** Closes the sheet as if the member had canceled. */
  signal?: AbortSignal;
}

export interface OpenQuestion extends PartnerQuestion {
  /** A sheet that goes on to the next question begins it afresh. */
  id: number;
  settle: (choice?: string) => void;
}

let open: OpenQuestion | undefined;
let count = 0;
const listeners = new Set<() => void>();

function show(next: OpenQuestion | undefined) {
  open = next;
  for (const listener of [...listeners]) listener();
}

/**
 * Shows a simulated partner's screen. Resolves to the pressed key of `choices` or `simulate`, or to `undefined` when
 * the sheet was canceled or replaced. Rejects in a production build. `platform/venmo-link` is a short example.
 */
export async function askPartner<Choice extends string, Simulated extends string = never>(
  question: PartnerQuestion<Choice, Simulated>,
): Promise<NoInfer<Choice | Simulated> | undefined> {
  assertStandInsEnabled(question.partner);
  if (question.signal?.aborted) return undefined;
  open?.settle();
  count += 1;
  return new Promise((resolve) => {
    const own: OpenQuestion = {
      ...question,
      id: count,
      settle(choice) {
        if (open === own) show(undefined);
        resolve(choice as Choice | Simulated | undefined);
      },
    };
    question.signal?.addEventListener('abort', () => own.settle());
    show(own);
  });
}

/** For the sheet that draws the questions. */
export const partnerQuestions = {
  current: () => open,
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};
