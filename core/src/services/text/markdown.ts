import MarkdownIt from 'markdown-it';
import { htmlToText } from './html-entities';

/** One element of a Markdown text. Its name is the one by which callers restyle or replace it. */
export interface MarkdownNode {
  key: string;
  type: string;
  /** The text of a run, a piece of code or a picture's description. */
  content: string;
  attributes: Record<string, string>;
  children: MarkdownNode[];
}

interface Token {
  type: string;
  tag: string;
  content: string;
  attrs: [name: string, value: string][] | null;
  children: Token[] | null;
  nesting: number;
  hidden?: boolean;
}

/** Links are checked where they are drawn: a refused one keeps its text. */
const parser = new MarkdownIt({ html: true, linkify: true });
parser.validateLink = () => true;

/** The text as a tree. Raw HTML is left out; only the text between its tags stays, and its line breaks. */
export function parseMarkdown(text: string): MarkdownNode[] {
  const root: MarkdownNode[] = [];
  collect(parser.parse(text, {}) as Token[], root, '');
  return root;
}

function collect(tokens: readonly Token[], root: MarkdownNode[], keyStart: string) {
  const open: MarkdownNode[] = [];
  tokens.forEach((token, index) => {
    const siblings = open.at(-1)?.children ?? root;
    const key = `${keyStart}${index}`;
    if (token.nesting < 0) {
      open.pop();
      return;
    }
    if (token.type === 'inline') {
      collect(token.children ?? [], siblings, `${key}.`);
      return;
    }
    const node = nodeOf(token, key);
    if (!node) return;
    siblings.push(node);
    if (token.nesting > 0) open.push(node);
  });
}

function nodeOf(token: Token, key: string): MarkdownNode | undefined {
  const type = token.type.replace(/_open$/, '');
  const node = { key, content: token.content, attributes: Object.fromEntries(token.attrs ?? []), children: [] };
  if (type === 'heading') return { ...node, type: `heading${token.tag.slice(1)}` };
  if (type === 'html_inline')
    return /^<br\b/i.test(token.content) ? { ...node, type: 'hardbreak', content: '' } : undefined;
  if (type === 'html_block') return htmlText(node);
  return { ...node, type };
}

function htmlText(node: Omit<MarkdownNode, 'type'>): MarkdownNode | undefined {
  const content = htmlToText(node.content.replace(/<(script|style)\b[\s\S]*?(<\/\1>|$)/gi, ''));
  if (!content) return undefined;
  return { ...node, type: 'paragraph', children: [{ ...node, key: `${node.key}.text`, type: 'text', content }] };
}
