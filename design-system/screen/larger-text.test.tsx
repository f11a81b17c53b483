import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Page } from './Page';

beforeAll(() => {
  document.documentElement.style.fontSize = '32px';
});

test('with larger text, small print ends the content instead of pushing the button out of the footer', () => {
  render(
    <Page footerNote={<Text>By accepting, you agree.</Text>} footer={<Text>Accept offer</Text>}>
      <Text>Your offer</Text>
    </Page>,
  );
  const around = (text: string) => screen.getByText(text).parentElement?.textContent;
  expect(around('Accept offer')).toBe('Accept offer');
  expect(around('Your offer')).toBe('Your offerBy accepting, you agree.');
});
