import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { ToolbarElevated } from '../../surfaces/toolbar/ToolbarElevated';
import { DragHandle } from '../DragHandle';
import type { SheetHandle, SheetProps } from './types';

interface SheetHeadProps extends Pick<SheetProps, 'toolbar'> {
  hasHandle: boolean;
  /** The handle lies over the content and takes no room of its own. */
  isHandleAbsolute: boolean;
  /** In place of the toolbar. */
  children?: ReactNode;
  sheet: SheetHandle;
  index: number;
  topIndex: number;
}

/** What stands at a sheet's top edge. It always drags the sheet, however far the content is scrolled. */
export function SheetHead({ hasHandle, isHandleAbsolute, toolbar, children, sheet, index, topIndex }: SheetHeadProps) {
  const bar = <DragHandle isAbsolute={isHandleAbsolute} />;
  const isAtTop = index >= topIndex;
  return (
    <>
      {hasHandle && topIndex < 1 && bar}
      {hasHandle && topIndex > 0 && (
        // Whoever can't drag gets to the other heights by pressing it.
        <Pressable
          role="button"
          aria-label={isAtTop ? 'Show less' : 'Show more'}
          hitSlop={10}
          onPress={() => sheet.snapToIndex(isAtTop ? 0 : index + 1)}
        >
          {bar}
        </Pressable>
      )}
      {children}
      {!children && toolbar && (
        <ToolbarElevated {...toolbar} style={[styles.toolbar, hasHandle && styles.underHandle, toolbar.style]} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  toolbar: { position: 'relative' },
  underHandle: { paddingTop: 0 },
});
