import type { ReactNode } from 'react';
import { SheetCore } from '../core/SheetCore';
import type { SheetEvents, SheetProps } from '../core/types';
import { ButtonBlock } from './ButtonBlock';
import { buttonsInOrder, type SheetButtons } from './button-slots';
import { CoreSheetHeader } from './CoreSheetHeader';

export interface CoreSheetProps
  extends SheetButtons,
    SheetEvents,
    Pick<SheetProps, 'ref' | 'snapPoints' | 'enableScroll' | 'contentContainerStyle' | 'dismissible' | 'testID'> {
  title?: string;
  description?: string;
  /** In place of the header that title and description make. */
  headerNode?: ReactNode;
  /** Opens as soon as it mounts. */
  autoOpen?: boolean;
  /** False: the content itself keeps clear of the home indicator. */
  enableSafeArea?: boolean;
  /** Side by side or one under the other. */
  buttonLayout?: 'horizontal' | 'vertical';
  showButtonSeparator?: boolean;
  children?: ReactNode;
}

/**
 * A bottom sheet with a title, content and up to three kinds of buttons.
 * @deprecated Use `SheetPartial`, or `SheetDialog` for a question.
 */
export function CoreSheet({
  title,
  description,
  headerNode,
  autoOpen = false,
  enableSafeArea = true,
  primaryBtnProps,
  secondaryBtnProps,
  tertiaryBtnProps,
  buttonLayout,
  showButtonSeparator,
  contentContainerStyle,
  ...sheet
}: CoreSheetProps) {
  const slots = { primaryBtnProps, secondaryBtnProps, tertiaryBtnProps };
  const hasButtons = buttonsInOrder(slots).length > 0;
  const hasTitle = Boolean(title || description);
  return (
    <SheetCore
      {...sheet}
      index={autoOpen ? 0 : -1}
      hasFootInset={enableSafeArea}
      contentContainerStyle={contentContainerStyle}
      head={headerNode ?? (hasTitle && <CoreSheetHeader title={title} description={description} />)}
      actionRails={
        hasButtons && <ButtonBlock {...slots} layout={buttonLayout} showButtonSeparator={showButtonSeparator} />
      }
    />
  );
}
