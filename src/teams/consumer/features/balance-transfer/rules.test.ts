import {
  buildTransferHistorySubtitle,
  getInstitutionIconUrl,
  getOfferScreenCmsKey,
  INSTITUTION_ICON_URLS,
} from './rules';
import {
  buildTermsSheetValues,
  fillOfferText,
  parseMarkdownBold,
  resolveTermsSheetContent,
  type TermsRow,
} from './terms/content';
import { generateTermsSheetHTML } from './terms/document';

test.each([
  [{ offer: { feePct: 0.03, aprPct: 10 } }, { feePct: '3', aprPct: '10', goToAprMargin: '', expiresAt: '' }],
  [{ offer: { feePct: 1, aprPct: 0.0299, goToAprPct: 12.5 } }, { feePct: '1', aprPct: '2.99' }],
  [
    { offer: { feePct: 3 }, preview: { feePct: 0, goToAprMargin: 0 } },
    { feePct: '0', goToAprMargin: '0.00' },
  ],
  [{ summary: { goToAprMargin: 0.0125, offers: [{ goToAprPct: 20 }] } }, { goToAprMargin: '1.25', goToAprPct: '20' }],
])('the terms of %j', (sources, values) => {
  expect(buildTermsSheetValues(sources)).toMatchObject(values);
});

const values = buildTermsSheetValues({ offer: { aprPct: 12.5 } });
const resolveRow = (row: Omit<TermsRow, 'label'>) =>
  resolveTermsSheetContent({ title: '', infoRows: [{ label: '', ...row }], disclosures: [] }, values)?.infoRows[0];

test.each([
  [{ value: '' }, { value: null, valueVariant: 'heading' }],
  [{ value: '{aprPct}% {other}{{1}}' }, { value: '12.5% {other}{{1}}' }],
  [{ value: 'a'.repeat(39) }, { valueVariant: 'heading' }],
  [{ value: 'a'.repeat(40) }, { valueVariant: 'paragraph' }],
  [{ value: `3% ${'a'.repeat(40)}` }, { valueVariant: 'heading' }],
  [{ value: 'a'.repeat(40), subtitle: 'b' }, { valueVariant: 'heading' }],
])('the row %j', (row, resolved) => {
  expect(resolveRow(row)).toMatchObject(resolved);
});

test.each([
  ['{{1}} After that, {aprPct}% applies. Offer expires {expiresAt}.', '{{1}} After that, 10% applies.'],
  ['Until {expiresAt}! Then 1.5% a month.', 'Then 1.5% a month.'],
  ['{expiresAt}', ''],
  ['Pay {aprPct}% at first. Then {goToAprPct}% applies.', ''],
])('without an end date and the later rate, "%s" reads "%s"', (template, text) => {
  const values = buildTermsSheetValues({ offer: { feePct: 3, aprPct: 10 } });
  expect(fillOfferText(template, values, ['goToAprPct'])).toBe(text);
});

test('only paired single asterisks make text bold', () => {
  expect(parseMarkdownBold('**APR**')).toEqual([
    { text: '*', bold: false },
    { text: 'APR', bold: true },
    { text: '*', bold: false },
  ]);
});

test('no text of the terms becomes markup in the document', () => {
  const text = '<script>{{<script>}}*<script>*';
  const document = generateTermsSheetHTML({
    sheetTitle: text,
    sheetSubtitle: text,
    title: text,
    infoRows: [{ sectionTitle: text, label: 'Fee{{2}}', value: text, subtitle: text }],
    disclosures: [{ title: text, body: text }],
  }).toString();
  expect(document).not.toContain('<script');
  expect(document).toContain('Fee<sup>2</sup>');
});

test.each([
  [' citibank ', 'CITI'],
  ['American Express National Bank', 'AMERICAN EXPRESS'],
  ['JPMorgan Chase Bank', 'FALLBACK'],
  [undefined, 'FALLBACK'],
] as const)('%s gets the %s icon', (name, key) => {
  expect(getInstitutionIconUrl(name)).toBe(INSTITUTION_ICON_URLS[key]);
});

test.each([
  [
    { rail: 'ACH_PUSH', payeeCardNetwork: 'Visa', creditorInstitutionName: 'Chase' },
    'Electronic transfer from Visa ••••1234',
  ],
  [{ rail: 'UNSPECIFIED', creditorInstitutionName: 'Chase' }, 'from Chase ••••1234'],
  [{}, '••••1234'],
] as const)('the history line of %j', (transfer, subtitle) => {
  expect(buildTransferHistorySubtitle({ ...transfer, payeeLast4: '1234' })).toBe(subtitle);
});

test('test and unknown plans borrow the content of another', () => {
  expect(['PLAN_TESTING_1', 'PLAN_NEW'].map((plan) => getOfferScreenCmsKey(plan))).toEqual([
    'PLAN_A10_M12_F0',
    'UNSPECIFIED',
  ]);
});
