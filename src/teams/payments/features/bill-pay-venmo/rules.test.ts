import { convertContactToContactItems, createContactSearch, getRecipientInitials, parseRecipientValue } from './rules';

const phoneNumbers = [
  { id: 'a', number: '(718) 555-0186' },
  { id: 'b' },
  { id: 'c', number: '+1 212 555 0190' },
  // From a messenger.
  { id: 'd', number: '+17185550186' },
];

test.each([
  [{ name: 'Nikos P' }, 'Nikos P', ['Nikos P_phone_a', 'Nikos P_phone_c']],
  [{ lastName: 'Petrakis' }, 'Petrakis', ['0_phone_a', '2_phone_c']],
  [{}, 'Unknown Contact', ['0_phone_a', '2_phone_c']],
])('the contact %j gets a row for each number', (contact, name, ids) => {
  const items = convertContactToContactItems({ ...contact, phoneNumbers });
  expect(items).toMatchObject(ids.map((id) => ({ id, name, isVenmo: false })));
});

test.each([
  ['+1 (718) 555-0186', 'phone', '(718) 555-0186'],
  ['\u202A+1 (718) 555\u20110186\u202C', 'phone', '(718) 555-0186'],
  ['Rosa@Example.com ', 'email', 'rosa@example.com'],
  ['o’neil@example.com', 'email', "o'neil@example.com"],
  // A phone makes a period of two blanks.
  ['rosa@example.com. ', undefined, undefined],
  ['Rosa-Petrakis', 'handle', '@Rosa-Petrakis'],
  ['555-0186', undefined, undefined],
  // Ten digits in all, but a Danish number.
  ['+45 3212 3456', undefined, undefined],
  ['Rosa Petrakis', undefined, undefined],
])('%s names a recipient by %s', (typed, type, value) => {
  const account = parseRecipientValue(typed);
  expect([account?.recipientType, account?.recipientValue]).toEqual([type, value]);
});

test.each([
  ['NIK', 2],
  ['212-555', 1],
  ['rosa', 0],
])('a search for %s finds %i rows', (query, count) => {
  expect(createContactSearch(convertContactToContactItems({ name: 'Nikos', phoneNumbers }))(query)).toHaveLength(count);
});

test('a contact is found without accents, and with another apostrophe than its own', () => {
  const items = convertContactToContactItems({ name: "José O'Brien", phoneNumbers });
  expect(createContactSearch(items)('jose o’b')).toHaveLength(2);
});

test.each([
  ['rosa', 'R'],
  ['rosa maria petrakis', 'RM'],
  ['Dad 🧔', 'D🧔'],
])('the initials of %s are %s', (name, initials) => {
  expect(getRecipientInitials(name)).toBe(initials);
});
