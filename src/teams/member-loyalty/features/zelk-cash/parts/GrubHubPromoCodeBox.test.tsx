import { act, fireEvent, render, screen } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { GrubHubPromoCodeBox } from './GrubHubPromoCodeBox';

jest.mock('@platform/clipboard', () => ({ copyText: async () => {} }));

test('a phone’s screen reader says the code that takes the place of the redeem button, and that it is copied', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockImplementation(() => {});
  render(<GrubHubPromoCodeBox code="ZELK-A1DB3193" />);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Copy code' })));
  expect(say.mock.calls.flat()).toEqual(['ZELK-A1DB3193', 'Copied']);
});
