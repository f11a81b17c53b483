/*
 * Checks that `legalTerms` agrees with the full list and that `openDocument` passes on only web
 * addresses and site paths.
 */
import { openLink } from '@core/services/links/open-link';
import { externalLinks } from './external-links';
import { legalTerms } from './legal-terms';
import { openDocument } from './open-document';

jest.mock('@core/services/links/open-link', () => ({ openLink: jest.fn() }));

test('the shown documents are the ones of the whole list', () => {
  // Each entry must exist in the full list under the same key and with the same address.
  expect(externalLinks.Legal).toMatchObject(legalTerms);
  expect(Object.keys(legalTerms)).toHaveLength(28);
});

test.each([
  ['/terms/', true],
  ['https://bank.example/terms.pdf', true],
  ['javascript:alert(1)', false],
  ['//elsewhere.example', false],
  ['intent://x', false],
])('%s is opened: %s', async (address, isOpened) => {
  // Calls counted for an earlier row would spoil this one.
  jest.mocked(openLink).mockClear();
  await openDocument(address);
  expect(openLink).toHaveBeenCalledTimes(isOpened ? 1 : 0);
});
