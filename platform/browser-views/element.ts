import { createElement } from 'react';
import AccessibilityUtil from 'react-native-web/dist/modules/AccessibilityUtil';
import createDOMProps from 'react-native-web/dist/modules/createDOMProps';
import {
  accessibilityProps,
  clickProps,
  defaultProps,
  focusProps,
  keyboardProps,
  mouseProps,
  styleProps,
  touchProps,
} from 'react-native-web/dist/modules/forwardedProps';

export interface ElementProps {
  children?: unknown;
  style?: unknown;
  dir?: string;
  href?: string;
  hrefAttrs?: { download?: string | boolean; rel?: string; target?: string };
  [name: string]: unknown;
}

const forwarded = new Set(
  [
    defaultProps,
    accessibilityProps,
    clickProps,
    focusProps,
    keyboardProps,
    mouseProps,
    touchProps,
    styleProps,
    { href: true, lang: true, pointerEvents: true },
  ].flatMap((names) => Object.keys(names)),
);

/** The properties that an element of the page takes over. */
export function elementProps(props: ElementProps, others: readonly string[] = []): ElementProps {
  const taken: ElementProps = {};
  for (const name in props) if (forwarded.has(name) || others.includes(name)) taken[name] = props[name];
  if (props.href == null || !props.hrefAttrs) return taken;
  const { download, rel, target } = props.hrefAttrs;
  if (download != null) taken.download = download;
  if (rel != null) taken.rel = rel;
  if (target) taken.target = target.startsWith('_') ? target : `_${target}`;
  return taken;
}

/** The element itself, a heading or a list where the role says so. The app is written from left to right only. */
export function drawElement(name: 'div' | 'span', props: ElementProps) {
  const element = AccessibilityUtil.propsToAccessibilityComponent(props) ?? (props.href == null ? name : 'a');
  const taken = createDOMProps(element, props);
  // A browser takes the focus from a disabled button, such as "+" at its limit. `aria-disabled` says the same.
  if (element === 'button') taken.disabled = undefined;
  return createElement(element, taken);
}
