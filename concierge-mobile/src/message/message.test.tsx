import { act, fireEvent, render, screen } from '@testing-library/react';
import { receivePublication } from '../channel/publications';
import { AnswerAnnouncer } from '../chat/AnswerAnnouncer';
import { ExtractiveSummaryMarkdown } from '../search/rows';
import { sendChatMessage } from '../service/chat-actions';
import { createTestStore } from '../test-support';
import { MessageMarkdown } from './MessageMarkdown';
import { removeMarkdown } from './remove-markdown';

test.each([
  ['[Menu](https://example.com/menu)', ['https://example.com/menu']],
  ['- **[Pay](zelkrewards://rent/pay)**', ['zelkrewards://rent/pay']],
  ['![Pixel](https://example.com/pixel.png)', ['https://example.com/pixel.png']],
  ['[Menu](javascript:alert(1))', []],
  ['[Menu](JaVa&#115;cript:alert(1))', []],
  ['[Menu](data:text/html,hi) <file:///etc/hosts>', []],
  ['<a href="https://example.com" onclick="alert(1)">Menu</a>', []],
  ['<script>alert(1)</script>\n\n<img src=x onerror=alert(1)><iframe src="/"></iframe>', []],
])('the answer %j loads nothing and offers the links %j', (text, opened) => {
  const onLinkPress = jest.fn();
  const { container } = render(<MessageMarkdown text={text} onLinkPress={onLinkPress} />);
  expect(container.querySelector('script, img, iframe, [href], [src], [onclick]')).toBeNull();
  for (const link of screen.queryAllByRole('link')) fireEvent.click(link);
  expect(onLinkPress.mock.calls.flat()).toEqual(opened);
});

test('a list keeps counting across blank lines', () => {
  const { container } = render(<MessageMarkdown text={'1. Sushi\n\n2. Pasta'} onLinkPress={() => {}} />);
  expect(container.textContent).toBe('1.Sushi2.Pasta');
});

test.each([
  ['**Sushi** for [two](https://example.com)', 'Sushi for two'],
  ['***', ''],
])('%j without markdown is %j', (text, plain) => expect(removeMarkdown(text)).toBe(plain));

test.each(['ai', 'human-agent'])(
  'a screen reader says a message of “%s”, also to a member who writes on',
  async (subtype) => {
    const { dispatch, request, wrapper } = createTestStore();
    request.mockResolvedValue({ data: { conversationId: 'a', messageId: 'question' } });
    await dispatch(sendChatMessage('Hello'));
    const { container } = render(<AnswerAnnouncer conversationId="a" />, { wrapper });
    // A browser says only what is added to a region that is there already.
    const region = container.querySelector('[aria-live]');
    const message = {
      messageId: 'answer',
      type: 'outbound',
      subtype,
      body: 'Which day?',
      createdAt: new Date(0).toJSON(),
    };
    act(() => dispatch(receivePublication({ conversationId: 'a', type: 'message', message }, new Set())));
    expect(region?.textContent).toBe('Which day?');
  },
);

test('a search extract takes both forms of bold, and no other markup', () => {
  const { container } = render(
    <ExtractiveSummaryMarkdown text="**Fresh** &lt;b&gt;pasta&lt;/b&gt; <i>and</i> **wine" />,
  );
  expect(container.textContent).toBe('Fresh pasta <i>and</i> **wine');
  expect([...container.querySelectorAll('span')].map(({ textContent }) => textContent)).toEqual(['Fresh', 'pasta']);
});
