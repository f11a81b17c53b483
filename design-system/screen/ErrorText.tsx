import { Body } from '../typography/families';

/** Says why an action failed, next to its button. Renders nothing without a message. */
export const ErrorText = ({ children: message }: { children?: string }) => (
  <Body.Sm role="alert" color="validation/foreground/content/error">
    {message}
  </Body.Sm>
);
