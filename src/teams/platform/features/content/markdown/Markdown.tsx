import { openLink } from '@core/services/links/open-link';
import { type MarkdownNode, parseMarkdown } from '@core/services/text/markdown';
import { ownValue } from '@core/services/utilities/own-value';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { HeadingCompact, Paragraph, ParagraphEditorial } from '@kit/typography/CoreTypography';
import { askForMonoFont } from '@kit/typography/fonts';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { type ComponentType, Fragment, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { ArticleImage } from '../ArticleImage';
import { safeAddress } from './safe-address';

export {
  EDITORIAL_TEXT_RECORD_FRAGMENT,
  EditorialTextRecordFragment,
} from '@core/services/content/fragments/editorial-text';

/** Draws an element in place of the component's own drawing. */
export type MarkdownRule = (node: MarkdownNode, children?: ReactNode) => ReactElement | null;

export interface MarkdownProps {
  /** The Markdown source. */
  children?: string | null;
  color?: string;
  /** The style of articles: larger, with more room. */
  isEditorial?: boolean;
  /** Laid over the styles of the elements that it names. */
  overrideStyles?: Record<string, StyleProp<GrowingTextStyle>>;
  rules?: Record<string, MarkdownRule>;
}

type Draw = (nodes: readonly MarkdownNode[]) => ReactNode;

interface Look extends Omit<MarkdownProps, 'children'> {
  color: string;
  quiet: string;
  line: string;
  accent: string;
}

/** A text that the editors wrote. */
export function Markdown({ children, color, ...settings }: MarkdownProps) {
  const theme = useZelkTheme();
  if (!children) return null;
  const look: Look = {
    ...settings,
    color: color ?? theme.contentPrimary,
    quiet: theme.backgroundTertiary,
    line: theme.borderOpaque,
    accent: theme.contentAccent,
  };
  return <View>{drawBlocks(parseMarkdown(children), look)}</View>;
}

function drawBlocks(nodes: readonly MarkdownNode[], look: Look): ReactNode {
  return nodes.map((node) => <Fragment key={node.key}>{drawBlock(node, look)}</Fragment>);
}

const headings: Record<string, ComponentType<{ style?: StyleProp<GrowingTextStyle>; children?: ReactNode }>> = {
  heading1: HeadingCompact.Large,
  heading2: HeadingCompact.Medium,
};

/** Blocks that hold a line of text; all others hold blocks. */
const holdsText = /^(paragraph|heading\d|th|td)$/;

function drawBlock(node: MarkdownNode, look: Look): ReactNode {
  const { type, content, children, attributes } = node;
  const override = look.overrideStyles?.[type];
  const box = override as StyleProp<ViewStyle>;
  const blocks: Draw = (inner) => drawBlocks(inner, look);

  const rule = look.rules?.[type];
  if (rule) return rule(node, holdsText.test(type) ? drawRuns(children, look) : blocks(children));
  if (type.startsWith('heading')) {
    const Heading = ownValue(headings, type) ?? HeadingCompact.Small;
    return drawText(children, look, (words) => (
      <Heading style={[styles.heading, { color: look.color }, override]}>{words}</Heading>
    ));
  }
  if (type === 'paragraph') return <ParagraphBlock node={node} look={look} />;
  if (type === 'bullet_list') return drawList(node, look, () => '•');
  if (type === 'ordered_list') {
    const first = Number(attributes.start ?? 1);
    return drawList(node, look, (index) => `${first + index}.`);
  }
  if (type === 'blockquote')
    return <View style={[styles.quote, { borderLeftColor: look.line }, box]}>{blocks(children)}</View>;
  if (type === 'hr') return <View style={[styles.rule, { backgroundColor: look.line }, box]} />;
  if (type === 'code_block' || type === 'fence') {
    askForMonoFont(FONT.monoRegular);
    return (
      <View style={[styles.codeBlock, { backgroundColor: look.quiet }, box]}>
        <Text style={[styles.code, { color: look.color }]}>{content.trimEnd()}</Text>
      </View>
    );
  }
  if (type === 'tr') return <View style={[styles.row, { borderBottomColor: look.line }, box]}>{blocks(children)}</View>;
  if (type === 'th' || type === 'td') {
    return (
      <View style={styles.cell}>
        {drawText(children, look, (words) => (
          <Paragraph.Small style={[{ color: look.color }, type === 'th' && styles.strong, override]}>
            {words}
          </Paragraph.Small>
        ))}
      </View>
    );
  }
  return blocks(children);
}

function drawList({ type, children: items }: MarkdownNode, look: Look, marker: (index: number) => string) {
  const override = look.overrideStyles?.list_item;
  const isNumbered = type === 'ordered_list';
  const Words = look.isEditorial ? ParagraphEditorial.Medium : Paragraph.Medium;
  return (
    <View style={[styles.list, look.overrideStyles?.[type] as StyleProp<ViewStyle>]}>
      {items.map((item, index) => {
        const content = drawBlocks(item.children, {
          ...look,
          overrideStyles: { ...look.overrideStyles, paragraph: [styles.inList, override] },
        });
        const rule = look.rules?.list_item;
        if (rule) return <Fragment key={item.key}>{rule(item, content)}</Fragment>;
        return (
          <View key={item.key} style={styles.item}>
            <Words
              aria-hidden={!isNumbered}
              accessible={isNumbered}
              style={[styles.marker, { color: look.color }, override]}
            >
              {marker(index)}
            </Words>
            <View style={styles.itemContent}>{content}</View>
          </View>
        );
      })}
    </View>
  );
}

function ParagraphBlock({ node, look }: { node: MarkdownNode; look: Look }) {
  const Words = look.isEditorial ? ParagraphEditorial.Medium : Paragraph.Medium;
  return drawText(node.children, look, (words) => (
    <Words
      style={[
        look.isEditorial ? styles.article : styles.paragraph,
        { color: look.color },
        look.overrideStyles?.paragraph,
      ]}
    >
      {words}
    </Words>
  ));
}

/** A picture can't lie in a line of text, so it parts the text around it. */
function drawText(nodes: readonly MarkdownNode[], look: Look, drawWords: (words: ReactNode) => ReactElement) {
  return splitAtPictures(nodes).map((part) =>
    'picture' in part ? (
      <Fragment key={part.picture.key}>{drawPicture(part, look)}</Fragment>
    ) : (
      part[0] && <Fragment key={part[0].key}>{drawWords(drawRuns(part, look))}</Fragment>
    ),
  );
}

interface Picture {
  picture: MarkdownNode;
  /** Where the link around it leads. */
  address?: string;
}

/** Also finds pictures inside links and emphasized text; what stands around one there keeps its link and emphasis. */
function splitAtPictures(nodes: readonly MarkdownNode[], address?: string): (MarkdownNode[] | Picture)[] {
  const parts: (MarkdownNode[] | Picture)[] = [];
  function add(node: MarkdownNode) {
    const last = parts.at(-1);
    if (Array.isArray(last)) last.push(node);
    // No line begins with a blank.
    else if (node.type !== 'softbreak') parts.push([node]);
  }
  for (const node of nodes) {
    if (node.type === 'image') {
      parts.push({ picture: node, address });
      continue;
    }
    const inner = splitAtPictures(node.children, node.type === 'link' ? safeAddress(node.attributes.href) : address);
    if (!inner.some((part) => 'picture' in part)) add(node);
    else
      inner.forEach((part, index) => {
        if ('picture' in part) parts.push(part);
        else add({ ...node, key: `${node.key}-${index}`, children: part });
      });
  }
  return parts;
}

function drawPicture({ picture, address }: Picture, look: Look) {
  if (look.rules?.image) return look.rules.image(picture);
  const uri = safeAddress(picture.attributes.src);
  if (!uri) return null;
  const image = <ArticleImage key={picture.key} source={{ uri }} style={{ marginBottom: 0 }} />;
  if (!address) return image;
  return (
    <PressTarget role="link" aria-label={picture.content || 'Picture'} onPress={() => void openLink(address)}>
      {image}
    </PressTarget>
  );
}

function drawRuns(nodes: readonly MarkdownNode[], look: Look): ReactNode {
  return nodes.map((node) => <Fragment key={node.key}>{drawRun(node, look)}</Fragment>);
}

const runStyles: Record<string, GrowingTextStyle> = {
  strong: { fontFamily: FONT.semibold },
  em: { fontStyle: 'italic' },
  s: { textDecorationLine: 'line-through' },
  code_inline: { fontFamily: FONT.monoRegular },
};

function drawRun(node: MarkdownNode, look: Look): ReactNode {
  const { type, content, children, attributes } = node;
  const override = look.overrideStyles?.[type];
  const rule = look.rules?.[type];
  if (rule) return rule(node, drawRuns(children, look));
  if (type === 'softbreak') return ' ';
  if (type === 'hardbreak') return '\n';
  if (type === 'code_inline') askForMonoFont(FONT.monoRegular);
  if (type === 'text') return override ? <Text style={override}>{content}</Text> : content;

  const inner = children.length > 0 ? drawRuns(children, look) : content;
  const address = type === 'link' ? safeAddress(attributes.href) : undefined;
  if (!address) return <Text style={[ownValue(runStyles, type), override]}>{inner}</Text>;
  return (
    <Text
      role="link"
      // A browser makes it a real link, for the keyboard and for copying; the press stays ours.
      {...{ href: address }}
      onPress={(event) => {
        event.preventDefault();
        openLink(address);
      }}
      style={[{ color: look.accent }, override]}
    >
      {inner}
    </Text>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 16, marginBottom: 8 },
  paragraph: { marginVertical: 6 },
  article: { marginVertical: 10 },
  list: { marginVertical: 4 },
  inList: { marginVertical: 0 },
  item: { flexDirection: 'row', marginVertical: 3 },
  marker: { minWidth: 20 },
  itemContent: { flex: 1, gap: 4 },
  quote: { borderLeftWidth: 2, paddingLeft: 14, marginVertical: 8 },
  rule: { height: 1, marginVertical: 20 },
  codeBlock: { borderRadius: 8, padding: 12, marginVertical: 8 },
  code: { fontFamily: FONT.monoRegular, fontSize: getAdjustedFontSize(13), lineHeight: getAdjustedFontSize(20) },
  row: { flexDirection: 'row', borderBottomWidth: 1 },
  cell: { flex: 1, paddingVertical: 8, paddingRight: 8 },
  strong: { fontFamily: FONT.semibold },
});
