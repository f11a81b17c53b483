import { lendFocus } from '@platform/focus';
import { type ComponentRef, useEffect, useRef } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

interface Props extends ViewProps {
  /** Another value for each press on a marker. */
  press: unknown;
}

/**
 * What a press on a map's marker shows, such as the card of a home. The keyboard and a screen reader go there, past all other
 * markers, and back to the one that was pressed when it closes.
 */
export function MarkerDetails({ press, style, ...rest }: Props) {
  const details = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (press && details.current) return lendFocus(details.current);
  }, [press]);
  return <View {...rest} ref={details} collapsable={false} tabIndex={-1} style={[styles.details, style]} />;
}

const styles = StyleSheet.create({ details: { outlineStyle: 'solid', outlineWidth: 0 } });
