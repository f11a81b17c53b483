import { type MarkdownNode, parseMarkdown } from '@core/services/text/markdown';

const ENDS_LINE = /^(paragraph|heading\d|softbreak|hardbreak|tr)$/;

const wordsOf = ({ type, content, children }: MarkdownNode): string =>
  (children.length > 0 ? children.map(wordsOf).join(type === 'tr' ? ' ' : '') : content) +
  (ENDS_LINE.test(type) ? '\n' : '');

export const removeMarkdown = (text = '') => parseMarkdown(text).map(wordsOf).join('').trim();
