import { updateList } from './list';

const LIST = `# Unused

## Kept

### core/cards

- \`isCard\`
- \`toCard\`: for the wallet

## Waiting

### core/rent

- \`payRent\`
- \`useRent\`
`;

const UNUSED = [
  { group: 'core/cards', name: 'isCard' },
  { group: 'core/cards', name: 'toCard' },
  { group: 'core/rent', name: 'useRent' },
  { group: 'core/rent', name: 'payRent' },
];

test('a complete list stays as it is', () => {
  expect(updateList(LIST, UNUSED)).toEqual({ text: LIST, outdated: [], unlisted: [] });
});

test('a new name is for a person to add; the others are struck or follow their file', () => {
  const [isCard, , useRent] = UNUSED;
  const moved = { group: 'core/accounts', name: 'toCard' };
  const added = { group: 'core/rent', name: 'RENT_DAY' };
  const { text, outdated, unlisted } = updateList(
    LIST,
    [isCard, moved, useRent, added].filter((entry) => !!entry),
  );

  expect(unlisted).toEqual([added]);
  expect(outdated.map(({ name }) => name)).toEqual(['toCard', 'payRent']);
  expect(text).toBe(`# Unused

## Kept

### core/accounts

- \`toCard\`: for the wallet

### core/cards

- \`isCard\`

## Waiting

### core/rent

- \`useRent\`
`);
});
