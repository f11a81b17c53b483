import { type Ref, useContext } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import TextAncestorContext from 'react-native-web/dist/exports/Text/TextAncestorContext';
import { drawElement, type ElementProps, elementProps } from './element';
import { type HostProps, useHost } from './use-host';

type Props = ElementProps & HostProps & { ref?: Ref<Element> };

const OTHERS = ['onScroll', 'onWheel'];

/** The browser's `View`. */
export default function View(props: Props) {
  'use no memo';
  const isInText = useContext(TextAncestorContext);
  const taken = elementProps(props, OTHERS);
  taken.style = [styles.view$raw, isInText && styles.inline, props.style];
  taken.ref = useHost(props, props.ref);
  // Only long lists number their rows; `platform/focus/reading-order.ts` keeps them in order.
  if (props.index !== undefined) taken.dataSet = { row: props.index };
  return drawElement('div', taken);
}
View.displayName = 'View';

const styles = StyleSheet.create({
  view$raw: {
    alignContent: 'flex-start',
    alignItems: 'stretch',
    backgroundColor: 'transparent',
    border: '0 solid black',
    boxSizing: 'border-box',
    display: 'flex',
    flexBasis: 'auto',
    flexDirection: 'column',
    flexShrink: 0,
    listStyle: 'none',
    margin: 0,
    minHeight: 0,
    minWidth: 0,
    padding: 0,
    position: 'relative',
    textDecoration: 'none',
    zIndex: 0,
  },
  inline: { display: 'inline-flex' },
});
