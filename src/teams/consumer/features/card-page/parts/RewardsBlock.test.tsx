/*
 * Checks which action the header of the rewards offers, and that a row reads as title, badge and
 * value. The content is mocked with a single section.
 */
import { render, screen } from '@testing-library/react';
import RewardsBlock, { type CardBlockHeaderProps } from './RewardsBlock';

jest.mock('@core/services/content/use-get-cms-json', () => ({
  useGetCmsJson: () => ({
    data: {
      sections: [
        {
          title: 'Dining',
          value: '3X',
          icon: 'fork-knife-regular',
          badges: [{ label: 'Nearby', icon: 'map-pin-regular' }],
        },
      ],
    },
  }),
}));

// Initials win over the preferences button, but empty ones give way to it. Initials without
// isAuthorizedUser offer no action.
test.each<[CardBlockHeaderProps, string[]]>([
  [{ isAuthorizedUser: true, headerAvatarInitials: 'AM', showPreferencesButton: true }, ['AM, authorized user']],
  [{ isAuthorizedUser: true, headerAvatarInitials: '', showPreferencesButton: true }, ['Preferences']],
  [{ headerAvatarInitials: 'AM' }, []],
])('the header of %j offers %j', (header, actions) => {
  const { container } = render(<RewardsBlock {...header} onHeaderActionPress={() => {}} />);
  // An empty list here means that the block has no other buttons either.
  expect(screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(actions);
  expect(container.textContent).toContain('DiningNearby3X');
});
