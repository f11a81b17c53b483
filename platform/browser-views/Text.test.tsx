import { render } from '@testing-library/react';
import Text from './Text';

/** What browsers do when they translate a page. */
function translate(root: Element) {
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const found: Node[] = [];
  while (texts.nextNode()) found.push(texts.currentNode);
  for (const text of found) {
    const translated = document.createElement('font');
    translated.textContent = text.nodeValue;
    text.parentNode?.replaceChild(translated, text);
  }
}

test.each([
  ['plain words', 'your card'],
  ['words beside elements', <Text key="card">your card</Text>],
])('%s that change are right on a page that the browser has translated', (_, card) => {
  const draw = (amount: string, note?: string) => (
    <Text>
      {note && `${note} `}
      {card} pays {amount}
    </Text>
  );
  const { container, rerender } = render(draw('$948', 'Today'));
  translate(container);
  rerender(draw('$1,003'));
  expect(container.textContent).toBe('your card pays $1,003');
  translate(container);
  rerender(draw('$1,003', 'Today'));
  expect(container.textContent).toBe('Today your card pays $1,003');
});
