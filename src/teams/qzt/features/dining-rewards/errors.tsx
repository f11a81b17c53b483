import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type RefObject, useEffect, useRef } from 'react';

interface Props {
  title: string;
  body: string;
  /** The button shows only with both its text and its action. The action closes nothing by itself. */
  ctaText?: string;
  ctaHandler?: () => void;
}

/** Of the pages that have one, the latest last. */
const sheets: RefObject<SheetHandle | null>[] = [];

/** Both do nothing while no screen shows an error sheet. */
export const openErrorBottomSheet = () => sheets.at(-1)?.current?.open();
export const closeErrorBottomSheet = () => sheets.at(-1)?.current?.close();

/** What went wrong in dining, and the way on. Closed until code opens it. */
export function ErrorBottomSheet({ title, body, ctaText, ctaHandler }: Props) {
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    sheets.push(sheet);
    return () => void sheets.splice(sheets.indexOf(sheet), 1);
  }, []);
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
