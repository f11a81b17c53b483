import { StyleSheet, type ViewStyle } from 'react-native';

/** An element that was drawn, as the test renderer describes it. */
export interface Drawn {
  type: string;
  props: Record<string, unknown>;
  children: (Drawn | string)[] | null;
}

/** Phones know numbers, percentages and "auto", and drop or refuse the rest. */
const CSS_LENGTH = /^-?[\d.]+(?:px|r?em|ch|pt|[sld]?v[a-z]+)$|^(?:calc|var|min|max|clamp|env)\(/;

function findBadValues(value: unknown, name: string): string[] {
  if (typeof value === 'number' && !Number.isFinite(value)) return [`${name} is ${value}`];
  if (typeof value === 'string' && CSS_LENGTH.test(value)) return [`${name} is "${value}", which only browsers know`];
  if (Array.isArray(value)) return value.flatMap((part) => findBadValues(part, name));
  if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) return [];
  return Object.entries(value).flatMap(([key, part]) => findBadValues(part, `${name}.${key}`));
}

const styleOf = ({ props }: Drawn): ViewStyle => StyleSheet.flatten(props.style as ViewStyle) ?? {};

/** Whether nothing in an element takes up height. What lies over the rest has its height from elsewhere, and gives none. */
function isFlat(element: Drawn): boolean {
  const { height, maxHeight, position } = styleOf(element);
  if (height === 0 || maxHeight === 0) return true;
  if (height !== undefined || position === 'absolute' || element.type !== 'View') return false;
  return (element.children ?? []).every(
    (child) => typeof child !== 'string' && (styleOf(child).position === 'absolute' || isFlat(child)),
  );
}

/** Browsers forgive these. A phone stops, or shows nothing. */
export function findDrawnFaults(element: Drawn): string[] {
  const { type, props, children } = element;
  const faults = findBadValues(styleOf(element), `${type}.style`);
  for (const [name, value] of Object.entries(props)) if (Number.isNaN(value)) faults.push(`${type}.${name} is NaN`);
  if (props.role === 'dialog' && isFlat(element)) faults.push('A sheet has no height');
  for (const child of children ?? []) {
    if (typeof child !== 'string') faults.push(...findDrawnFaults(child));
    else if (!type.includes('Text')) faults.push(`The text "${child}" stands outside a text element`);
  }
  return faults;
}

export const textsIn = (node: Drawn | string): string[] =>
  typeof node === 'string' ? [node] : (node.children ?? []).flatMap(textsIn);

/**
 * What stands within something that a screen reader says as one: an iPhone's never gets to it, and Android's stops at it and
 * leaves it out of the whole.
 */
export function findStopsWithinStops(element: Drawn, isWithin = false): string[] {
  const { type, props, children } = element;
  if (props['aria-hidden']) return [];
  // An iPhone's texts all say that they are stops, and are read with the whole all the same.
  const isStop = props.accessible === true && type !== 'Text';
  const name = props.accessibilityLabel ?? props['aria-label'] ?? textsIn(element).join(' ');
  const inner = (children ?? []).flatMap((child) =>
    typeof child === 'string' ? [] : findStopsWithinStops(child, isWithin || isStop),
  );
  return isStop && isWithin ? [`A screen reader stops at "${name}" within something else`, ...inner] : inner;
}

const AMOUNT = /^[+−]?(\$[1-9][\d,.]*|[\d,]+ (pts|points))(\/mo)?$/;

/** The texts that a screen reader stops at one by one; undefined if there is anything else, such as a button or a heading. */
function textStopsIn(element: Drawn): string[] | undefined {
  const { type, props, children } = element;
  if (props['aria-hidden'] || props.role === 'progressbar') return [];
  if (type === 'Text') {
    const isPlain = !props.onPress && props.accessibilityRole !== 'header';
    return isPlain ? [textsIn(element).join('').trim()] : undefined;
  }
  if (props.accessible || type === 'TextInput') return undefined;
  const stops = (children ?? []).map((child) => (typeof child === 'string' ? [] : textStopsIn(child)));
  return stops.includes(undefined) ? undefined : stops.flatMap((texts) => texts ?? []).filter(Boolean);
}

/** Lines in which a screen reader stops at an amount alone, without what it is for. */
export function findSplitLines(element: Drawn): string[] {
  const { type, props, children } = element;
  if (type === 'Text' || props.accessible || props['aria-hidden']) return [];
  const [label, ...rest] = (styleOf(element).flexDirection === 'row' && textStopsIn(element)) || [];
  if (label && rest.some((text) => AMOUNT.test(text)))
    return [`A screen reader stops at “${rest.join(' ')}” without “${label}”: make the line \`accessible\``];
  return (children ?? []).flatMap((child) => (typeof child === 'string' ? [] : findSplitLines(child)));
}
