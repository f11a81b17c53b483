import { Body } from '../typography/families';

interface Props {
  /** Hides the message while what has failed is tried again, so that a screen reader says the next failure too. */
  isTriedAgain?: boolean;
  children?: string;
}

/** Says why an action failed, next to its button. Renders nothing without a message. */
export const ErrorText = ({ isTriedAgain = false, children: message }: Props) => (
  <Body.Sm role="alert" color="validation/foreground/content/error">
    {isTriedAgain ? undefined : message}
  </Body.Sm>
);
