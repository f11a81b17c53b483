import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { createRef, useImperativeHandle, useRef } from 'react';

interface Props {
  title: string;
  body: string;
  /** The button shows only with both its text and its action. The action closes nothing by itself. */
  ctaText?: string;
  ctaHandler?: () => void;
}

/** The sheet that was shown last. */
const shared = createRef<Pick<SheetHandle, 'open' | 'close'>>();

/** Both do nothing while no screen shows an error sheet. */
export const openErrorBottomSheet = () => shared.current?.open();
export const closeErrorBottomSheet = () => shared.current?.close();

/** What went wrong in dining, and the way on. Closed until code opens it. */
export function ErrorBottomSheet({ title, body, ctaText, ctaHandler }: Props) {
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(shared, () => ({
    open: () => sheet.current?.open(),
    close: () => sheet.current?.close(),
  }));
  return (
    <SheetPartial ref={sheet} accessibilityLabel={title}>
      <Box role="alert" gap="between-sm" pt="padding-3xl">
        <Heading.Md>{title}</Heading.Md>
        <Secondary.Md>{body}</Secondary.Md>
      </Box>
      <Box gap="between-sm" py="padding-4xl">
        {ctaHandler && ctaText && <Button content={ctaText} size="large" behavior="fill" onPress={ctaHandler} />}
        <Button content="Close" size="large" treatment="ghost" behavior="fill" onPress={closeErrorBottomSheet} />
      </Box>
    </SheetPartial>
  );
}
