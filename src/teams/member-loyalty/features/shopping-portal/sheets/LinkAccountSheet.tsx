/*
 * Shows the sheet for one linking variant: a title, an explanation and a form with the email
 * address. A valid address goes from the form to `useLinkAccount`, which is set up for the same
 * variant. The same variant also names the sheet to `refOf` and `closeModal`, so the three must
 * agree.
 */
import { useContactDetails } from '@core/features/user/use-contact-details';
import { Button } from '@kit/controls/buttons/Button';
import { FormEmailField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import * as z from '@platform/validation/zod.ahead';
import { useState } from 'react';
import { emailIsValid, type LinkAccountVariant } from '../rules';
import { LINK_ACCOUNT_SHEET_CONTENT } from '../texts';
import { useRakutenContext } from '../use-rakuten';
import { useRakutenSheets } from './RakutenSheetsProvider';
import { Toolbar } from './Toolbar';
import { useLinkAccount } from './use-link-account';

/**
 * A record over all variants, so a new one doesn't compile until it has a label.
 */
const CONFIRM_LABELS: Record<LinkAccountVariant, string> = {
  'create-or-link-account': 'Continue',
  'link-account': 'Link account',
  'update-payment-method': 'Update payment method',
};

const schema = z.object({
  email: z.string().trim().refine(emailIsValid, 'Enter a valid email address'),
});

interface FormProps {
  variant: LinkAccountVariant;
  email: string;
  onSubmit: (email: string) => Promise<void>;
  onClose: () => void;
}

function LinkAccountForm({ variant, email, onSubmit, onClose }: FormProps) {
  // Returns the promise of the link, so the form can follow the submission to its end.
  const form = useZodForm({ schema, defaultValues: { email }, onSubmit: (values) => onSubmit(values.email) });
  return (
    <Box gap="between-xl">
      <FormEmailField form={form} name="email" label="Email" />
      <Box gap="between-xs">
        <SubmitButton form={form} content={CONFIRM_LABELS[variant]} />
        <Button content="Not now" treatment="ghost" color="secondary" behavior="fill" onPress={onClose} />
      </Box>
    </Box>
  );
}

/** Asks for the email address under which the accounts are linked. */
export function LinkAccountSheet({ variant }: { variant: LinkAccountVariant }) {
  const { refOf, closeModal } = useRakutenSheets();
  const { email: memberEmail } = useContactDetails();
  // Undefined until the account is read or if it has no address. The form starts with the address
  // last sent, then this one, then the member's own.
  const accountEmail = useRakutenContext().account.data?.email;
  /** Held outside the sheet, which is closed when its code isn't entered. */
  const [sentEmail, setSentEmail] = useState<string>();
  const link = useLinkAccount(variant);
  const { title, description } = LINK_ACCOUNT_SHEET_CONTENT[variant];

  return (
    <SheetPartial ref={refOf(variant)} accessibilityLabel={title}>
      <Toolbar content={title} />
      <Box gap="between-xl">
        <Secondary.Md>{description}</Secondary.Md>
        <LinkAccountForm
          variant={variant}
          email={sentEmail ?? accountEmail ?? memberEmail}
          onSubmit={(email) => {
            // Kept before linking starts, so that a member who leaves the code sheet finds the
            // address that they typed and not the default.
            setSentEmail(email);
            return link(email);
          }}
          onClose={() => closeModal(variant)}
        />
      </Box>
    </SheetPartial>
  );
}
