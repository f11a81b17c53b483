import {
  addressSchema,
  applicantOf,
  DOBValidityStatus,
  financesSchema,
  formatAddress,
  formatDob,
  legalNameSchema,
  orderDob,
  toFinancialInfo,
  validateAge,
} from './form-rules';

const { Above, Below, InvalidDate, Valid } = DOBValidityStatus;

test.each([
  ['06/15/2008', Valid],
  ['06/16/2008', Below],
  ['06/16/1906', Valid],
  ['06/14/1906', Above],
  ['02/30/1990', InvalidDate],
  ['01/01/0990', InvalidDate],
  ['01/01/2027', InvalidDate],
  ['1/1/1990', InvalidDate],
])('on June 15, 2026, a birth date of %s gives %j', (text, status) => {
  expect(validateAge(text, new Date(2026, 5, 15, 12))).toBe(status);
});

test('on a leap day, someone who turns 18 tomorrow is too young', () => {
  expect(validateAge('03/01/2010', new Date(2028, 1, 29, 12))).toBe(Below);
});

test('a slash after one digit ends the month or the day', () => {
  const type = (text: string) => [...text].reduce((shown, key) => formatDob(shown + key), '');
  expect(['1/5/1990', '01/05/1990', '11/5/1990', '01051990'].map(type)).toEqual([
    '01/05/1990',
    '01/05/1990',
    '11/05/1990',
    '01/05/1990',
  ]);
});

test.each(['1/5/1990', '1-5-1990', '01/05/1990', '01051990'])('%s is pasted as the birth date 01/05/1990', (text) => {
  expect(formatDob(text)).toBe('01/05/1990');
});

test('a birth date is masked as it is typed, and read from the service’s order', () => {
  expect(['12', '123', '12x31199', '1231199012'].map((text) => formatDob(text))).toEqual([
    '12',
    '12/3',
    '12/31/199',
    '12/31/1990',
  ]);
  expect(formatDob(orderDob('1990-12-31'))).toBe('12/31/1990');
});

test.each([
  [' Jo ', undefined],
  ['José O’Neil-Díaz', undefined],
  ['Nguyễn'.normalize('NFD'), undefined],
  // As an iPhone types an apostrophe that begins a word.
  ['‘Iolani', undefined],
  [' ', 'First name is required'],
  ['J', 'First name must be at least 2 characters'],
  ['a'.repeat(51), 'First name must be less than 50 characters'],
  ['R2', 'First name can only contain letters, spaces, hyphens, and apostrophes'],
])('the first name %j gives %j', (firstName, message) => {
  expect(legalNameSchema.safeParse({ firstName, lastName: 'Lee' }).error?.issues[0]?.message).toBe(message);
});

test('a legal name is sent with straight apostrophes', () => {
  expect(legalNameSchema.parse({ firstName: 'Ana ', lastName: 'O’Neil' })).toEqual({
    firstName: 'Ana',
    lastName: "O'Neil",
  });
});

test.each([
  [{ streetAddress: 'Pobst Road', city: 'St. Louis' }, true],
  [{ streetAddress: '12 Post Office Rd' }, true],
  [{ streetAddress: 'PO Box 12' }, false],
  [{ streetAddress: 'P.O. Box 12' }, false],
  [{ streetAddress: 'Post Office Box 3' }, false],
  [{ apartmentSuiteEtc: 'a'.repeat(20) }, false],
  [{ city: 'District 9' }, false],
  [{ zipCode: '11201-1234' }, false],
  [{ state: 'XX' }, false],
  [{ state: 'Maine ' }, true],
])('an address with %j is accepted: %s', (fields, isValid) => {
  const address = { streetAddress: '1 Elm St', apartmentSuiteEtc: '', city: 'Troy', state: 'ny', zipCode: '12180' };
  expect(addressSchema.safeParse({ ...address, ...fields }).success).toBe(isValid);
});

test.each([
  ["8 O'Farrell St", "Coeur d'Alene", '8 OFarrell St, Coeur dAlene, CA 94102'],
  ['8 Peñasco Rd', 'Kāneʻohe', '8 Penasco Rd, Kaneohe, CA 94102'],
  ['8 O‘Farrell St ', 'O’Fallon', '8 OFarrell St, OFallon, CA 94102'],
  ['8½ Main St', 'Eureka', '8 1/2 Main St, Eureka, CA 94102'],
])('the address %s, %s is saved as the issuer takes it', (streetAddress, city, saved) => {
  const address = addressSchema.parse({ streetAddress, city, apartmentSuiteEtc: '', state: 'CA', zipCode: '94102' });
  expect(formatAddress(address)).toBe(saved);
});

test('a prefilled address shows only when it is valid, without doubled separators', () => {
  const currentAddress = { streetAddress: '1 Elm St', state: 'NY', zipCode: '12180' };
  const shown = (validPrefilledAddress: boolean) =>
    formatAddress(
      applicantOf({ id: '1', cardProduct: 'TOLVO', prefilledData: { validPrefilledAddress, currentAddress } })
        .currentAddress,
    );
  expect([shown(true), shown(false)]).toEqual(['1 Elm St, NY 12180', '']);
});

test('finances are sent in dollars, and part of an SSN is never sent as the full one', () => {
  const values = { income: '$85,000.50', housing: '', incomeSource: 'EMPLOYED', ssn: '6789' };
  expect(toFinancialInfo(values)).toEqual({
    totalAnnualIncome: { amount: 85_000.5, currencyCode: 'USD' },
    monthlyMortgageOrRentPayment: { amount: 0, currencyCode: 'USD' },
    incomeSource: 'EMPLOYED',
    last4Digits: '6789',
  });
  expect(financesSchema(false).safeParse({ ...values, ssn: '678' }).success).toBe(false);
  expect(financesSchema(true).safeParse(values).success).toBe(false);
  expect(financesSchema(false).safeParse({ ...values, income: '$100,000,000' }).success).toBe(false);
});
