/** The issuers that a balance can be transferred from, by the first digits of their cards. */
import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';

const issuer = (
  prefix: RegExp,
  name: string,
  network: string,
  address: string,
  rail: 'ACH_PUSH' | 'CHECK' = 'ACH_PUSH',
) => ({
  prefix,
  name,
  network,
  address,
  rail,
});

const ISSUERS = [
  issuer(/^41/, 'Chase', 'Visa', 'PO Box 1420, Charlotte, NC 28201'),
  issuer(/^41/, 'Chase Card Services', 'Visa', 'PO Box 6290, Carol Stream, IL 60197', 'CHECK'),
  issuer(/^4[2-9]/, 'Bank of America', 'Visa', 'PO Box 1500, Wilmington, DE 19886'),
  issuer(/^5[1-3]/, 'Citibank', 'Mastercard', 'PO Box 9001, Louisville, KY 40290'),
  issuer(/^5[45]/, 'Capital One', 'Mastercard', 'PO Box 7100, Philadelphia, PA 19176'),
  issuer(/^3[47]/, 'American Express', 'American Express', 'PO Box 1200, Newark, NJ 07101'),
  issuer(/^6011/, 'Discover', 'Discover', 'PO Box 6100, Carol Stream, IL 60197', 'CHECK'),
];

export const institutionsOf = (cardNumber: string) => ISSUERS.filter(({ prefix }) => prefix.test(cardNumber));

const MONOGRAMS = new Map([
  ['chase', ['CH', '#14568f']],
  ['discover', ['D', '#b4500f']],
  ['capital-one', ['C1', '#17405c']],
  ['american-express', ['AE', '#1d6cb5']],
  ['citi', ['C', '#283c8c']],
  ['goldman-sachs', ['GS', '#4d6a8c']],
  ['bank-of-america', ['BA', '#a3283c']],
]);

const BANK = '<path d="M20 7l10 6H10zM12 15h3v6h-3zM18.5 15h3v6h-3zM25 15h3v6h-3zM10 22h20v2H10z" fill="#fff"/>';

export const institutionIconRoute: Route = {
  host: 'static',
  method: 'GET',
  path: '/institutions/:name',
  handle: ({ params }) => {
    const [letters, color = '#5c616c'] = MONOGRAMS.get(params.name ?? '') ?? [];
    const mark = letters
      ? `<text x="20" y="20.5" text-anchor="middle" font-family="Helvetica,Arial,sans-serif" font-size="14" font-weight="700" fill="#fff">${letters}</text>`
      : BANK;
    const body = `<svg xmlns="http://www.w3.org/2000/svg" width="40" height="31" viewBox="0 0 40 31"><rect width="40" height="31" rx="5" fill="${color}"/>${mark}</svg>`;
    return answer({ status: 200, body, headers: { 'content-type': 'image/svg+xml' } });
  },
};
