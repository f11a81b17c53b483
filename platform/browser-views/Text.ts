import { createElement, type MouseEvent, type Ref, useContext } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import TextAncestorContext from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { drawElement, type ElementProps, elementProps } from './element';
import { type HostProps, useHost } from './use-host';

type Press = (event: MouseEvent) => void;

type Props = ElementProps &
  HostProps & { ref?: Ref<Element>; numberOfLines?: number; onClick?: Press; onPress?: Press; selectable?: boolean };

const isWords = (child: unknown) => child == null || typeof child !== 'object';

/**
 * A browser that translates the page replaces its text nodes, and React can't change or remove those that stand beside
 * others. So words are in one piece and, beside elements, in elements of their own.
 */
function translatable(children: unknown[]) {
  if (children.every(isWords)) return children.filter((child) => typeof child !== 'boolean').join('');
  return children.map((child, index) =>
    typeof child === 'string' || typeof child === 'number' ? createElement('span', { key: index }, child) : child,
  );
}

/** The browser's `Text`. */
export default function Text(props: Props) {
  'use no memo';
  const { children, numberOfLines = 0, onClick, onPress, selectable } = props;
  const isInText = useContext(TextAncestorContext);
  const taken = elementProps(props);
  // The browser finds the direction out by itself.
  if (!isInText) taken.dir = props.dir ?? 'auto';
  if (onClick ?? onPress) {
    taken.onClick = (event: MouseEvent) => {
      if (!onClick) event.stopPropagation();
      (onClick ?? onPress)?.(event);
    };
  }
  taken.style = [
    numberOfLines > 1 && { WebkitLineClamp: numberOfLines },
    isInText ? styles.textHasAncestor$raw : styles.text$raw,
    numberOfLines === 1 && styles.textOneLine,
    numberOfLines > 1 && styles.textMultiLine,
    props.style,
    selectable === true && styles.selectable,
    selectable === false && styles.notSelectable,
    onPress && styles.pressable,
  ];
  taken.ref = useHost(props, props.ref);
  // Plain words, which most texts are, have nothing inside that asks.
  const isPlain = Array.isArray(children) ? children.every(isWords) : isWords(children);
  if (Array.isArray(children)) taken.children = translatable(children);
  const element = drawElement(isInText ? 'span' : 'div', taken);
  return isInText || isPlain ? element : createElement(TextAncestorContext, { value: true }, element);
}
Text.displayName = 'Text';

const textStyle = {
  backgroundColor: 'transparent',
  border: '0 solid black',
  boxSizing: 'border-box',
  color: 'black',
  display: 'inline',
  font: '14px System',
  listStyle: 'none',
  margin: 0,
  padding: 0,
  position: 'relative',
  textAlign: 'start',
  textDecoration: 'none',
  whiteSpace: 'pre-wrap',
  wordWrap: 'break-word',
};

const styles = StyleSheet.create({
  text$raw: textStyle,
  textHasAncestor$raw: { ...textStyle, color: 'inherit', font: 'inherit', textAlign: 'inherit', whiteSpace: 'inherit' },
  textOneLine: {
    maxWidth: '100%',
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    wordWrap: 'normal',
  },
  textMultiLine: {
    display: '-webkit-box',
    maxWidth: '100%',
    overflow: 'clip',
    textOverflow: 'ellipsis',
    WebkitBoxOrient: 'vertical',
  },
  notSelectable: { userSelect: 'none' },
  selectable: { userSelect: 'text' },
  pressable: { cursor: 'pointer' },
});
