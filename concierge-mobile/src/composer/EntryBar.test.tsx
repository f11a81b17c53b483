import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import type { DictationManagerProps } from '../dictation/DictationManager';
import { EntryBar } from './EntryBar';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
}));
let mockDictation: DictationManagerProps;
jest.mock('../dictation/DictationManager', () => ({
  DictationManager(props: DictationManagerProps) {
    mockDictation = props;
    return null;
  },
}));

function Composer() {
  const [value, setValue] = useState('Book');
  return <EntryBar canSubmit value={value} onChangeText={setValue} onSubmit={() => {}} />;
}

test('a screen reader says what was understood of the dictated words', async () => {
  render(
    <ThemeProvider>
      <Composer />
    </ThemeProvider>,
  );
  await act(async () => mockDictation.onTranscriptionComplete('a table for two'));
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('Book a table for two');
  expect(screen.getByText('a table for two').closest('[aria-live]')).toBeTruthy();
});
