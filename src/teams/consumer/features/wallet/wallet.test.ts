import { obstacleToRemoval } from './removal';

test.each([
  ['autopay would lose its only account', { isAutopayOn: true, accountCount: 1 }, 'autopay'],
  ['a cardholder’s only account', { isAutopayOn: true, isCardholder: true, accountCount: 1 }, undefined],
  ['the default one of two', { isAutopayOn: true, accountCount: 2, isDefault: true }, undefined],
  ['the default one of three', { accountCount: 3, isDefault: true }, 'default'],
  ['another one of three', { accountCount: 3 }, undefined],
])('removing %s', (_, situation, obstacle) => {
  const ordinary = { isAutopayOn: false, isCardholder: false, isDefault: false };
  expect(obstacleToRemoval({ ...ordinary, ...situation })).toBe(obstacle);
});
