import { Dimensions, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import * as engine from 'yoga-layout/load';
import type { Drawn } from './drawn-faults';

type Enum = Record<string, string | number>;
type Style = ViewStyle & TextStyle;

/** An element with its place in the phone's layout. */
interface Part {
  element: Drawn;
  style: Style;
  node: engine.Node;
  parts: Part[];
}

let yoga: engine.Yoga;
let config: engine.Config;

/** The engine by which phones lay out. Its rules differ from a browser's. */
export async function loadLayoutEngine() {
  yoga = await engine.loadYoga();
  config = yoga.Config.create();
  config.setErrata(engine.Errata.All);
  config.setPointScaleFactor(0);
}

/** The engine's names for the words that a style can have. */
const WORDS = new Map<string, Enum>([
  ['alignContent', engine.Align],
  ['alignItems', engine.Align],
  ['alignSelf', engine.Align],
  ['display', engine.Display],
  ['flexDirection', engine.FlexDirection],
  ['flexWrap', engine.Wrap],
  ['justifyContent', engine.Justify],
  ['overflow', engine.Overflow],
  ['positionType', engine.PositionType],
]);
const GAPS = new Map([
  ['gap', engine.Gutter.All],
  ['columnGap', engine.Gutter.Column],
  ['rowGap', engine.Gutter.Row],
]);

/** "space-between" is `SpaceBetween` to the engine, and `minWidth` is set by `setMinWidth`. */
const toEngineName = (name: string) => name.replace(/(?:^|-)(\w)/g, (_, first) => first.toUpperCase());

function applyStyle(node: engine.Node, { position: positionType, ...style }: Style) {
  const set = (name: string, ...values: unknown[]) =>
    (node as unknown as Record<string, (...values: unknown[]) => void>)[`set${toEngineName(name)}`]?.(...values);
  for (const [name, value] of Object.entries({ ...style, positionType })) {
    if (typeof value !== 'number' && typeof value !== 'string') continue;
    const [, box = '', side] = /^(margin|padding|border)(\w*?)(?:Width)?$/.exec(name) ?? [];
    const edge = (engine.Edge as Enum)[toEngineName(box ? side || 'all' : name)];
    if (edge !== undefined) set(box || 'position', edge, value);
    else if (GAPS.has(name)) set('gap', GAPS.get(name), value);
    else if (!box) set(name, WORDS.get(name)?.[toEngineName(`${value}`)] ?? value);
  }
}

const textOf = (node: Drawn | string): string =>
  typeof node === 'string' ? node : (node.children ?? []).map(textOf).join('');

/** About how wide the longest of some words or lines is. A letter is half as wide as its font is high. */
function measure(texts: string[], { fontSize = 14 }: Style, props: Drawn['props']) {
  const { fontScale } = Dimensions.get('window');
  const most = props.allowFontScaling === false ? 1 : Number(props.maxFontSizeMultiplier) || fontScale;
  const scale = Math.min(fontScale, most);
  return Math.max(...texts.map(({ length }) => length)) * fontSize * scale * 0.5;
}

/** Hands an element and all in it to the engine. `outer` is the style that a scroll view gives its contents. */
function build(element: Drawn, outer: Style = {}): Part {
  const { type, props, children } = element;
  const isScroller = type === 'RCTScrollView';
  const flexDirection = props.horizontal ? 'row' : 'column';
  const own: Style = isScroller ? { flexGrow: 1, flexShrink: 1, flexDirection, overflow: 'scroll' } : outer;
  const style: Style = { ...own, ...StyleSheet.flatten(props.style as Style) };
  const node = yoga.Node.create(config);
  applyStyle(node, style);
  // A long list gives its rows the width that it has measured, which Jest doesn't.
  if (style.width === 0) node.setWidth('100%');
  if (type.includes('Text')) {
    const whole = measure(textOf(element).split('\n'), style, props);
    node.setMeasureFunc((room) => ({ width: Math.min(room || whole, whole), height: 20 }));
    return { element, style, node, parts: [] };
  }
  const inner = isScroller ? { flexDirection, ...StyleSheet.flatten(props.contentContainerStyle as Style) } : {};
  const parts = (children ?? []).flatMap((child) => (typeof child === 'string' ? [] : build(child, inner as Style)));
  for (const [index, part] of parts.entries()) node.insertChild(part.node, index);
  return { element, style, node, parts };
}

/** Whether a row has put below each other what has room side by side. */
function isBrokenRow({ element, style, node, parts }: Part): boolean {
  if (style.flexWrap !== 'wrap' || style.flexDirection !== 'row') return false;
  const lefts = parts.filter((part) => part.style.position !== 'absolute').map((part) => part.node.getComputedLeft());
  if (lefts.every((left, index) => index === 0 || left > Number(lefts[index - 1]))) return false;
  const width = node.getComputedWidth();
  const toPoints = (size: unknown) => (Number.parseFloat(`${size}`) || 0) * (`${size}`.endsWith('%') ? width / 100 : 1);
  // The same row without an end. What is a part of its width keeps that.
  const free = build({ ...element, props: { style: { ...style, width: 'auto', flexWrap: 'nowrap' } } });
  for (const { node: inner, style: own } of free.parts)
    inner.setMinWidth(Math.max(...[own.width, own.minWidth, own.flexBasis].map(toPoints)));
  free.node.calculateLayout(undefined, undefined);
  const wanted = free.node.getComputedWidth();
  free.node.freeRecursive();
  return wanted <= width;
}

/** Long words break in large text wherever they stand; below this width, all do. */
const LEAST_WIDTH = 80;

/** An amount that breaks reads as another one. The large ones whose cents are smaller see to it by themselves. */
const isAmount = ({ children }: Drawn) => /^[+−-]?\$[\d,.]+$/.test(children?.join() ?? '');

function findFaults(part: Part, parentLeft: number): string[] {
  const { element, style, node, parts } = part;
  const { type, props } = element;
  // Nobody sees it.
  if (style.display === 'none' || style.opacity === 0) return [];
  const width = node.getComputedWidth();
  // An iPhone's sheets lie in a window of their own, wherever they are drawn.
  const left = type === 'RNSFullWindowOverlay' ? 0 : parentLeft + node.getComputedLeft();
  const text = textOf(element);
  const name = `"${text.slice(0, 80)}"`;
  const faults: string[] = [];
  if (type.includes('Text') && !props.numberOfLines) {
    const longestWord = measure(text.split(/[\s\-–—/]+/), style, props);
    const leastWidth = isAmount(element) ? longestWord : Math.min(longestWord, LEAST_WIDTH);
    if (width + 1 < leastWidth) faults.push(`A phone breaks the words of ${name}`);
  }
  if (props.onClick && (left < -1 || left + width > Dimensions.get('window').width + 1))
    faults.push(`On a small phone, ${name} reaches beyond the screen`);
  if (isBrokenRow(part)) faults.push(`A phone puts below each other what has room side by side: ${name}`);
  // What scrolls sideways may lie beyond the screen.
  return props.horizontal ? faults : [...faults, ...parts.flatMap((inner) => findFaults(inner, left))];
}

/** What a phone lays out badly, though a browser may not. */
export function findLayoutFaults(element: Drawn): string[] {
  const root = build(element);
  const { width, height } = Dimensions.get('window');
  root.node.calculateLayout(width, height);
  const faults = findFaults(root, 0);
  root.node.freeRecursive();
  return faults;
}
