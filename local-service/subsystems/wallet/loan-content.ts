import { type ContentField, matching } from '../../kit/content.ts';
import { billPayFaqs } from '../bill-pay/portal-content.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';

function picture(motif: Motif, alt: string, width: number, height: number) {
  return {
    responsiveImage: { src: motifUrl(motif, alt, { width: width * 2, height: height * 2 }), width, height, alt },
  };
}

const SERVICERS = ['Brightpath', 'Lakeshore', 'Summit Scholar', 'Keystone Aid'];

const FAQS = [
  [
    'Why don’t I see my loan?',
    'New or recently transferred loans can take up to 60 days to show up in your financial profile.',
  ],
  ['How long does a payment take?', 'Most payments appear on your loan account within 10 business days.'],
  ['Does this replace my monthly payment?', 'No. Points go toward your balance, so keep making your regular payments.'],
];

const faqContainers = [
  ...billPayFaqs,
  {
    id: 'student-loans-faq',
    name: 'studentLoansNotFound',
    faqs: FAQS.map(([question, answer], index) => ({ id: `student-loans-${index}`, question, answer })),
  },
];

export const loanContent: ContentField[] = [
  {
    name: 'pwpStudentLoan',
    resolve: () => ({
      gettingStartedImage: picture('destination/old-town', 'A college town', 350, 140),
      providerCarousel: SERVICERS.map((name) => picture('logo/wordmark', name, 140, 70)),
      options: { min: 1000, mid: 5000, max: 10_000 },
    }),
  },
  { name: 'faqContainer', resolve: ({ args }) => matching(faqContainers, args)[0] ?? null },
];
