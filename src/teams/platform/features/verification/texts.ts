/*
 * Puts together what a member reads while proving who they are. `generateInstructionText` gives a
 * general request until a method is chosen and then hands over to `getStepUpContent`, which words
 * the step for that method. `contactFor` serves the list of choices instead. Contacts may be
 * missing throughout: the instructions then use a neutral phrase, and the list gets undefined.
 */
import { ML_EMAIL_METHOD, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { AuthMethod } from '@core/features/auth/types';
import { formatPhoneNumberIntl } from '@core/services/format/phone';

export interface Contacts {
  email?: string;
  phoneNumber?: string;
}

export interface Instruction {
  title: string;
  description: string;
}

/** Why the member is asked, where the request that waits has said what it is. */
const REASONS: Readonly<Record<string, string>> = {
  payment: 'We’ll submit your payment right after. ',
};

/**
 * An empty number counts as missing, so the formatter never receives one.
 */
const phoneOr = (phoneNumber: string | undefined, otherwise: string) =>
  phoneNumber ? formatPhoneNumberIntl(phoneNumber) : otherwise;

/** What the member reads once they have chosen how to prove it. */
export function getStepUpContent(
  context: string | undefined,
  selection: string,
  { email, phoneNumber }: Contacts,
): Instruction {
  // Empty for a missing or unknown context. A known reason ends in a space because the instruction
  // follows it directly: `payment` with a password reads “We’ll submit your payment right after.
  // Use the password you sign in to Zelk with.”
  const reason = (context && Object.hasOwn(REASONS, context) && REASONS[context]) || '';
  switch (selection) {
    case AuthMethod.SMS:
      return {
        title: 'Enter the code',
        description: `${reason}We texted the code to ${phoneOr(phoneNumber, 'your phone')}.`,
      };
    case AuthMethod.VOICE:
      return {
        title: 'Enter the code',
        description: `${reason}We’re calling ${phoneOr(phoneNumber, 'your phone')} with your code.`,
      };
    case AuthMethod.EMAIL:
      return { title: 'Enter the code', description: `${reason}We emailed the code to ${email || 'you'}.` };
    case AuthMethod.PWD:
      return { title: 'Enter your password', description: `${reason}Use the password you sign in to Zelk with.` };
    case ML_EMAIL_METHOD:
      return { title: 'Check your email', description: `${reason}Open the link we sent to ${email || 'you'}.` };
    case SC_METHOD:
      return { title: 'Tap your Zelk card', description: `${reason}Hold the card against the back of your phone.` };
    // A method without a case of its own still gets a usable text, with the reason in front.
    default:
      return { title: 'Verify your identity', description: `${reason}Choose how you’d like to verify.` };
  }
}

export function generateInstructionText(
  selection: string | undefined,
  email: string | undefined,
  phoneNumber: string | undefined,
  context?: string,
): Instruction {
  // The context only matters once a method is chosen; the general text below gives no reason.
  if (selection) return getStepUpContent(context, selection, { email, phoneNumber });
  return {
    title: 'Verify your identity',
    description: 'For account security, please verify your identity to continue',
  };
}

/** Where a code would go, to show beside the choice. */
export function contactFor(method: string, { email, phoneNumber }: Contacts): string | undefined {
  if (method === AuthMethod.SMS || method === AuthMethod.VOICE) {
    return phoneNumber ? formatPhoneNumberIntl(phoneNumber) : undefined;
  }
  // The comparison is settled before the `?`, so both email methods share the address. A password
  // or a card has nowhere to send to and gets undefined, as does an empty address.
  return method === AuthMethod.EMAIL || method === ML_EMAIL_METHOD ? email || undefined : undefined;
}
