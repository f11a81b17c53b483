import type { ContentField } from '../../kit/content.ts';
import { type PictureKind, pictureUrl } from '../pictures/catalog.ts';

const container = (name: string, faqs: [question: string, answer: string][]) => ({
  id: `${name}-faq`,
  name,
  faqs: faqs.map(([question, answer], index) => ({ id: `${name}-${index}`, question, answer })),
});

const FEES: [string, string] = [
  'Is there a fee?',
  'There’s no fee with a Zelk Card. A bank account costs $1.95 a payment, a debit card $3, and other credit cards 3%.',
];

export const billPayFaqs = [
  // Checks, Venmo and lenders are paid with the Zelk Card alone.
  container('paymentFees', [
    ['Is there a fee?', 'There’s no transaction fee with your Zelk Card. FedEx delivery of a check costs extra.'],
    [
      'Can I pay another way?',
      'Only your Zelk Card can make these payments. Your property’s payment site takes bank accounts and other cards, too.',
    ],
    ['Where do I see my total?', 'On the last step, before you pay.'],
  ]),
  container('billPayAI', [
    ['How does Zelk pay my portal?', 'We log in for you, read your balance, and submit the payments you approve.'],
    FEES,
    ['Can I still use my portal?', 'Yes. Just turn off any autopay there, so you don’t pay twice.'],
  ]),
  container('vAccount', [
    ['Is this a bank account?', 'It holds no money. Each payment is charged to the payment method you choose here.'],
    FEES,
    ['When do I get my points?', 'Points post once the payment has cleared, usually within two business days.'],
  ]),
];

const picture = (kind: PictureKind<'payment'>, alt: string) => ({
  responsiveImage: { src: pictureUrl('payment', kind, 'bill-pay', { width: 350, height: 150 }), alt },
});

export const portalContent: ContentField[] = [
  {
    name: 'billpayPage',
    resolve: () => ({
      billpayCheckQrCode: picture('check', 'A printed check with a tracking code'),
      billpayVenmoLink: picture('transfer', 'A payment going from a card to a phone'),
      blockedAiPaymentPortals: ['classic.keyline.example'],
      unsupportPortals: [],
    }),
  },
];
