import { act, render, screen } from '@testing-library/react';
import { emitConciergeConversationEvent } from '../conversation-events';
import { conversationsApi } from '../service/conversations-api';
import { createTestStore, pageOf } from '../test-support';
import { AnswerAnnouncer } from './AnswerAnnouncer';

test('a screen reader says an answer with the buttons that stand under it', () => {
  const { dispatch, wrapper } = createTestStore();
  render(<AnswerAnnouncer conversationId="a" />, { wrapper });
  const cards = [{ id: 'c', title: 'Sora Table', action: { label: 'Book a table', url: 'zelkrewards://sora' } }];
  const value = pageOf([{ type: 'outbound', subtype: 'ai', body: 'How about **sushi**?', cards }]);
  const entry = { endpointName: 'getConversationMessages', arg: { conversationId: 'a' }, value } as const;
  act(() => {
    dispatch(conversationsApi.util.upsertQueryEntries([entry]));
    emitConciergeConversationEvent({ type: 'aiTurnComplete', conversationId: 'a' });
  });
  expect(screen.getByText(/How about sushi\?\s+Book a table, Sora Table/).closest('[aria-live]')).toBeTruthy();
});
