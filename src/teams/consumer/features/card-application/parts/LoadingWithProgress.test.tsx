import { Page } from '@kit/screen/Page';
import { NavigationContext } from '@react-navigation/native';
import { render } from '@testing-library/react';
import { LoadingWithProgress } from './LoadingWithProgress';

test('a browser’s screen reader goes on from what the wait says, since the pressed button is gone', () => {
  const navigation = { isFocused: () => true };
  const { rerender } = render(
    <NavigationContext value={navigation as never}>
      <Page key="terms" heading="Your terms" />
    </NavigationContext>,
  );
  rerender(
    <NavigationContext value={navigation as never}>
      <Page key="wait">
        <LoadingWithProgress
          messages={['Checking your details', 'Almost there']}
          isDone={false}
          onComplete={() => {}}
        />
      </Page>
    </NavigationContext>,
  );
  expect(document.activeElement?.textContent).toBe('Checking your details');
});
