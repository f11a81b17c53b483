import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { LinkVariant } from '../rules';
import { UNLINK_CONFIRM_SHEET_COPY as COPY, UNLINK_CONFIRM_VARIANT_COPY } from '../texts';

interface Props {
  sheet: SheetController;
  variant: LinkVariant;
  isUnlinking: boolean;
  /** Why it wasn't unlinked. */
  refusal?: string;
  onConfirm: () => void;
  onClosed: () => void;
}

export function UnlinkConfirmSheet({ sheet, variant, isUnlinking, refusal, onConfirm, onClosed }: Props) {
  const { title, description, confirm } = UNLINK_CONFIRM_VARIANT_COPY[variant];
  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={title}
      onClosed={onClosed}
      toolbar={{
        actionRight: (
          <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel={COPY.closeLabel} onPress={sheet.close} />
        ),
      }}
    >
      <Box gap="between-2xl">
        <Box gap="between-sm">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Md>{description}</Secondary.Md>
        </Box>
        <Box gap="between-sm">
          <ErrorText>{refusal}</ErrorText>
          <Button content={confirm} size="large" behavior="fill" isLoading={isUnlinking} onPress={onConfirm} />
          <Button content={COPY.cancelLabel} color="secondary" size="large" behavior="fill" onPress={sheet.close} />
        </Box>
      </Box>
    </SheetPartial>
  );
}
