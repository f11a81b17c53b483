/** Names under which the session replay knows what happened on the way in. */
export const SignInEvents = {
  CHANNEL_SWITCH: 'AUTH: Passwordless login: alternate verification channel switch',
  MAGIC_LINK_INITIATE_FAILED: 'AUTH: Magic link: initiate failed',
  MAGIC_LINK_CONFIRMED: 'AUTH: Magic link: confirmed',
  MAGIC_LINK_SUCCESS: 'AUTH: Magic link: success',
  MAGIC_LINK_DEADLINE: 'AUTH: Magic link: deadline reached',
} as const;

export const WEB_REGISTRATION_EVENT = 'Web Registration';

/** How far somebody came who signs up on the web site. */
export enum WebRegistrationStep {
  SignupInitiated = 'signup_initiated',
  SignupFallback = 'signup_fallback',
  BrowserClosed = 'browser_closed',
  CallbackReceived = 'callback_received',
  CodeExchangeSucceeded = 'code_exchange_succeeded',
  CodeExchangeFailed = 'code_exchange_failed',
}

export enum WebRegistrationFailureReason {
  MissingCode = 'missing_code',
  NoTokens = 'no_tokens',
  Exception = 'exception',
}
