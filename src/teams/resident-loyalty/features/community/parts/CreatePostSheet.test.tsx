/*
 * Checks that leaving and reopening the sheet doesn't allow a second copy of a post that is still
 * on its way, and that a failure makes sending possible again.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { showAtHome } from '../../../parts/test-support';
import { CreatePostSheet, EMPTY_DRAFT } from './CreatePostSheet';

/**
 * The names begin with mock because Jest lifts jest.mock above the other code and lets its factory
 * use outside variables only with that prefix.
 */
const mockAddActivity = jest.fn();
const mockGroups = [{ type: 'home', id: 'everyone', name: 'All posts' }];
jest.mock('../access', () => ({
  useFeedsAccess: () => ({ userId: 'ada' }),
  useFeedsClient: () => ({ addActivity: mockAddActivity }),
}));
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ feedGroupList: mockGroups }) }));

let show: (isWriting: boolean) => void;
/**
 * Plays the screen that owns the draft. The draft stays here while the sheet is unmounted, and
 * show opens or closes the sheet from the test.
 */
function Community() {
  const [isWriting, setIsWriting] = useState(true);
  const [draft, setDraft] = useState({ ...EMPTY_DRAFT, text: 'Who walks Biscuit?' });
  show = setIsWriting;
  return isWriting && <CreatePostSheet draft={draft} onChangeDraft={setDraft} onClose={() => {}} />;
}

test('a post that is still being sent can’t be sent again by whoever has left it and comes back', async () => {
  const sent: ((failure: Error) => void)[] = [];
  // Each call stays pending until the test rejects it through the stored function.
  mockAddActivity.mockImplementation(() => new Promise((_, reject) => void sent.push(reject)));
  showAtHome(<Community />, {});
  const press = () => act(async () => fireEvent.click(screen.getByRole('button', { name: /^Post$/ })));
  await press();
  act(() => show(false));
  act(() => show(true));
  await press();
  expect(mockAddActivity).toHaveBeenCalledTimes(1);

  // The sheet that sent the post is unmounted by now, yet its failure still clears the busy mark
  // in the shared draft, so the next press makes the second call.
  await act(async () => sent[0]?.(new Error('Offline')));
  await press();
  expect(mockAddActivity).toHaveBeenCalledTimes(2);
});
