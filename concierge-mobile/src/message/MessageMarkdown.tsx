import { type MarkdownNode, parseMarkdown } from '@core/services/text/markdown';
import { Divider } from '@kit/layout/Divider';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { Fragment, memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { isSafeLink } from '../utilities/links';
import { BOLD_STYLE, type OnLinkPress, SelectableText } from './text';

const INLINE_STYLES = new Map<string, TokenTextProps>([
  ['strong', { style: BOLD_STYLE }],
  ['em', { italic: true }],
  ['s', { lineThrough: true }],
  ['code_inline', { mode: 'mono' }],
]);

function linkStyle({ attributes }: MarkdownNode, onLinkPress: OnLinkPress): TokenTextProps {
  const url = attributes.href ?? attributes.src ?? '';
  if (!isSafeLink(url)) return {};
  return { underline: true, color: 'visual/accent/accent-primary', onPress: () => onLinkPress(url) };
}

/** A picture becomes a link: drawing it would request an address that the member never chose to open. */
function inline(nodes: MarkdownNode[], onLinkPress: OnLinkPress, inherited: TokenTextProps = {}): ReactNode[] {
  return nodes.map((node) => {
    if (node.type === 'text') return node.content;
    if (node.type.endsWith('break')) return '\n';
    const isLink = node.type === 'link' || node.type === 'image';
    const { onPress, ...own } = (isLink ? linkStyle(node, onLinkPress) : INLINE_STYLES.get(node.type)) ?? {};
    const style = { ...inherited, ...own };
    return (
      <Body.Md key={node.key} {...style} onPress={onPress}>
        {node.children.length > 0 ? inline(node.children, onLinkPress, style) : node.content}
      </Body.Md>
    );
  });
}

function block(node: MarkdownNode, onLinkPress: OnLinkPress): ReactNode {
  const { type, children, content, attributes } = node;
  if (type === 'paragraph') return <SelectableText>{inline(children, onLinkPress)}</SelectableText>;
  if (type.startsWith('heading')) return <Strong.Xs selectable>{inline(children, onLinkPress)}</Strong.Xs>;
  if (type === 'hr') return <Divider />;
  if (type === 'fence' || type === 'code_block') {
    return (
      <Box p="padding-xl" radius="radius-sm" bg="element/background/container">
        <Body.Xs selectable mode="mono">
          {content.trimEnd()}
        </Body.Xs>
      </Box>
    );
  }
  if (type === 'blockquote') {
    return (
      <Box
        gap="between-sm"
        pl="padding-xl"
        borderColor="element/foreground/contour/outline-alternate"
        style={styles.quote}
      >
        {blocks(children, onLinkPress)}
      </Box>
    );
  }
  if (type.endsWith('_list')) {
    const isNumbered = type === 'ordered_list';
    return children.map((item, index) => (
      <View key={item.key} style={styles.row}>
        <Body.Md aria-hidden={!isNumbered} accessible={isNumbered}>
          {isNumbered ? `${Number(attributes.start ?? 1) + index}.` : '•'}
        </Body.Md>
        <View style={styles.cell}>{blocks(item.children, onLinkPress)}</View>
      </View>
    ));
  }
  if (type !== 'tr') return blocks(children, onLinkPress);
  return (
    <View style={styles.row}>
      {children.map((cell) => (
        <SelectableText key={cell.key} style={[styles.cell, cell.type === 'th' && BOLD_STYLE]}>
          {inline(cell.children, onLinkPress)}
        </SelectableText>
      ))}
    </View>
  );
}

const blocks = (nodes: MarkdownNode[], onLinkPress: OnLinkPress) =>
  nodes.map((node) => <Fragment key={node.key}>{block(node, onLinkPress)}</Fragment>);

interface Props {
  text: string;
  onLinkPress: OnLinkPress;
}

const Section = memo(function Section({ text, onLinkPress }: Props) {
  return blocks(parseMarkdown(text), onLinkPress);
});

/** Code, HTML and link definitions can reach across a blank line. */
const SPANS_SECTIONS = /```|~~~|^ *(<|\[.+\]:)/m;

/** Sections are parsed one by one, so that a growing answer parses only its last. */
export function MessageMarkdown({ text, onLinkPress }: Props) {
  const sections = SPANS_SECTIONS.test(text) ? [text] : text.split(/\n{2,}(?=\S)/);
  return (
    <View style={styles.sections}>
      {sections.map((section, index) => (
        <Section key={index} text={section} onLinkPress={onLinkPress} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  sections: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1, gap: 4 },
  quote: { borderLeftWidth: 2 },
});
