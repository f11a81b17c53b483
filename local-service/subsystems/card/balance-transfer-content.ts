const terms = {
  title: 'Offer valid {createdAt} through {expiresAt}',
  infoRows: [
    {
      sectionTitle: 'Interest rates',
      label: 'Promotional APR',
      value: '{aprPct}%',
      subtitle: 'for *{durationMonths} months* from the date of each transfer.',
    },
    { label: 'APR after that', value: '{goToAprPct}%', subtitle: 'This APR varies with the Prime Rate.' },
    { label: 'Paying interest', value: 'Interest on a balance transfer starts on the day the transfer is made.' },
    { sectionTitle: 'Fees', label: 'Transfer fee', value: '{feePct}%', subtitle: 'of the amount of each transfer.' },
  ],
  disclosures: [
    {
      title: 'Variable rates',
      body: 'We add {goToAprMargin}% to the Prime Rate to set the APR that applies after the promotion. Rates are accurate as of {today}.',
    },
    {
      title: 'What you can transfer',
      body: 'You can’t transfer a balance from another Zelk account. Transfers and their fees count toward your credit limit and don’t earn points.',
    },
  ],
};

const offer = (feeTitle: string, feeText: string) => ({
  intro: {
    title: '{aprPct}% APR for {durationMonths} months',
    description: 'Move a balance from another credit card to your Zelk Card.{{1}}',
    benefits: [
      { icon: 'credit-card-regular', title: 'One monthly payment', text: 'Keep your balances in one place.' },
      { icon: 'percent-regular', title: feeTitle, text: feeText },
      {
        icon: 'paper-plane-tilt-regular',
        title: 'We pay your other card',
        text: 'Most transfers arrive within a few days.',
      },
    ],
    footnote: '{{1}} After that, a variable APR of {goToAprPct}% applies. Offer expires {expiresAt}.',
  },
  whatHappensNext: {
    lines: [
      '**We send the payment**',
      'Electronic transfers take about 3 days. Checks can take up to 14.',
      '**Keep paying your other card**',
      'Make at least the minimum payment there until the transfer shows up.',
      '**The balance moves to your Zelk Card**',
      'You’ll pay {aprPct}% APR on it for {durationMonths} months, then {goToAprPct}%.',
    ],
    agreementLabel: 'I’ve read and agree to the balance transfer terms.',
    ctaLabel: 'Review transfer',
  },
  terms,
});

const withFee = offer('{feePct}% transfer fee', 'Added to your balance with each transfer.');

/** An offer's screens and terms in the content service, by plan. */
export const balanceTransferJsonItems = {
  'balance-transfer-UNSPECIFIED': withFee,
  'balance-transfer-PLAN_STANDARD': withFee,
  'balance-transfer-PLAN_A10_M12_F0': offer('No transfer fee', 'Only the amount you move is added to your balance.'),
};
