/**
 * Builds the passcode screen's title and description; an empty error message or masked destination
 * gets the general wording, just as a missing one does.
 */
interface Challenged {
  errorMessage?: string;
  maskedDestination?: string;
}

export const generateSeonAltVerificationInstructionText = ({ errorMessage, maskedDestination }: Challenged) => ({
  title: errorMessage || 'Verify your identity',
  description: maskedDestination
    ? `For added security, we sent a one-time passcode to ${maskedDestination}`
    : 'For added security, we sent you a one-time passcode to your alternate contact',
});
