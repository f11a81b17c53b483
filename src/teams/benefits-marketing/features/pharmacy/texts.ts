/** What automatic savings do with a purchase, by the kind of claim. */
export const AUTOMATIC_SAVINGS_COPY = {
  instant: 'We’ll charge your HSA/FSA card and refund your payment method, less a small fee.',
  traditional: 'We’ll submit eligible purchases to your plan as soon as they appear.',
} as const;

export const HIPAA_COPY = {
  title: 'Earn points on prescriptions',
  text: 'Give us permission to see when you fill a prescription at Walgreens, and we’ll add your points.',
  facts: [
    'We see that you picked up a prescription and what you paid.',
    'We never sell this information or use it for advertising.',
    'You can turn this off anytime.',
  ],
  enable: 'Enable rewards',
  read: 'Read the HIPAA authorization',
  hide: 'Hide the authorization',
  authorizationTitle: 'HIPAA authorization',
  agree: 'Agree',
  goBack: 'Go back',
  enabled: 'You’ll earn points on prescriptions',
  enableError: 'We couldn’t turn on prescription rewards. Please try again.',
  optOutTitle: 'Prescription rewards',
  optOutText:
    'If you turn this off, Walgreens stops sharing your prescriptions with Zelk. You keep the points you earned.',
  disabled: 'Prescription rewards turned off',
  disableError: 'We couldn’t turn off prescription rewards. Please try again.',
} as const;

export const HIPAA_AUTHORIZATION = [
  'By selecting “Agree,” I authorize Walgreens to share the information below with Zelk.',
  'What is shared: the date and store of each prescription I pick up, and the amount I pay. The name of my medication, my diagnosis and my doctor are not shared.',
  'Why it is shared: so that Zelk can give me points for my prescriptions.',
  'My choice: I don’t have to agree. Walgreens will fill my prescriptions and give me the same care either way.',
  'How long it lasts: this authorization ends when I turn off prescription rewards in the Zelk app, or after two years. Turning it off doesn’t affect what was shared before.',
  'After it is shared: federal health privacy rules may no longer protect this information, but Zelk’s privacy policy does.',
  'I can read this authorization again in the Zelk app and ask for a copy of it at any time.',
] as const;
