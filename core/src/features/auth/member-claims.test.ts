import { describeMember, getUserInfoFromToken, isLoyaltyMemberOnly } from './member-claims';

const token = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.s`;

test.each([
  [{ groups: ['Cardholders', 'Loyalty Members'] }, { isCardHolder: true, isLoyaltyMember: true }],
  [
    { groups: ['Duder Overa Cardholders'] },
    { isCardHolder: true, isDuderOveraCardholder: true, isLoyaltyMember: false, userAppliedForCard: true },
  ],
  [{}, { isCardHolder: false, isInternational: false, isLoyaltyMember: false, userAppliedForCard: false }],
  [{ cardApplicationDate: '2024-05-01' }, { userAppliedForCard: true }],
  [{ cardApplicationDate: '', groups: ['Cardholders'] }, { userAppliedForCard: false }],
  [{ name: 'Zoë Ana Ruiz' }, { firstName: 'Zoë', fullName: 'Zoë Ana Ruiz' }],
  [{ firstName: 'Ana', name: 'Zoë Ruiz' }, { firstName: 'Ana' }],
])('%j tells of the member %j', (claims, expected) => {
  expect(describeMember(token(claims))).toMatchObject(expected);
});

test('loyalty alone is loyalty without any card', () => {
  expect(isLoyaltyMemberOnly(['Loyalty Members'])).toBe(true);
  expect(isLoyaltyMemberOnly(['Loyalty Members', 'Cardholders'])).toBe(false);
});

test('a token that cannot be read tells nothing, and is not quoted in the log', () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  expect(getUserInfoFromToken('h.secret.s')).toBeUndefined();
  expect(JSON.stringify(log.mock.calls)).not.toContain('secret');
  expect(describeMember('h.secret.s')).toMatchObject({ claims: {}, isCardHolder: false });
});
