/*
 * Lets the owner of a card change what an authorized user may do: make purchases, spend up to
 * certain limits and earn the rewards. Each control sends just the permission that it changes
 * through one shared save, which resolves to an error message or to nothing. That result travels
 * back up through the sheets, which close on success and stay open on failure. The values shown
 * come from the props, not from local state.
 */
import { toCardMoney } from '@app/teams/consumer/features/card-application/form-rules';
import type { AuthorizedUserInvitation, UserPermissions } from '@core/features/zelk-card/authorized-user-types';
import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardMoney } from '@core/features/zelk-card/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { Icon } from '@kit/icons/Icon';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Body, Heading } from '@kit/typography/families';
import * as z from '@platform/validation/zod.ahead';
import { type Ref, useRef } from 'react';
import { useUpdateAuthorizedUserPermissionsMutation } from '../requests';
import { useQueryError } from '../use-authorized-users';

type Recipient = UserPermissions['rewardsRecipient'];

const CENTERED = { textAlign: 'center' } as const;

export const PermissionsComingSoon = () => (
  <Box alignItems="center" gap="between-sm" p="padding-4xl">
    <Icon token="clock-regular" size="icon-lg" />
    <Heading.Sm style={CENTERED}>Permissions coming soon</Heading.Sm>
    <Secondary.Sm style={CENTERED}>
      We're working on creating your authorized user's card. Configuring settings will be available soon.
    </Secondary.Sm>
  </Box>
);

/**
 * The whole box is the target and carries the role, label and checked state, while the radio
 * inside just draws the state.
 */
const RadioOption = ({ label, isSelected, onPress }: { label: string; isSelected: boolean; onPress: () => void }) => (
  <PressTarget role="radio" aria-checked={isSelected} aria-label={label} onPress={onPress}>
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      p="padding-3xl"
      radius="radius-md"
      borderWidth="stroke-sm"
      borderColor={isSelected ? 'action/background/primary' : 'element/foreground/contour/outline-alternate'}
    >
      <Body.Md mask style={{ flexShrink: 1 }}>
        {label}
      </Body.Md>
      <Radio isSelected={isSelected} removePadding />
    </Box>
  </PressTarget>
);

interface RecipientSheetProps {
  ref: Ref<SheetHandle>;
  labels: Record<Recipient, string>;
  selected: Recipient;
  onSelect: (recipient: Recipient) => void;
}

/**
 * Doesn't close itself or remember a choice: the caller saves the pick, passes the new selection
 * back in and closes the sheet through the ref.
 */
export const RewardsRecipientSheet = ({ ref, labels, selected, onSelect }: RecipientSheetProps) => (
  <SheetPartial ref={ref} accessibilityLabel="Who earns the rewards?">
    <Box gap="between-md">
      <Heading.Md>Who earns the rewards?</Heading.Md>
      <Secondary.Sm>Choose who gets the rewards from purchases on their card.</Secondary.Sm>
      <Box role="radiogroup" aria-label="Rewards go to" gap="between-sm">
        {(['OWNER', 'AUTHORIZED_USER'] as const).map((one) => (
          <RadioOption key={one} label={labels[one]} isSelected={one === selected} onPress={() => onSelect(one)} />
        ))}
      </Box>
    </Box>
  </SheetPartial>
);

/**
 * An empty text is valid and means no limit, so it is let through before the amount is looked at.
 * Otherwise "20" passes and "0" is refused, since a limit of nothing isn't the same as none.
 */
const limitSchema = z.object({
  limit: z.string().refine((text) => text === '' || toCardMoney(text).amount >= 1, 'Enter $1 or more'),
});

interface LimitProps {
  title: string;
  limit?: CardMoney | null;
  /** Resolves to why it wasn’t saved. */
  onSave: (limit: CardMoney | null) => Promise<string | undefined>;
}

function LimitForm({ title, limit, onSave }: LimitProps) {
  // A limit of 20 starts the field as "20.00", and no limit starts it empty.
  const form = useZodForm({
    schema: limitSchema,
    defaultValues: { limit: limit ? limit.amount.toFixed(2) : '' },
    async onSubmit(values) {
      // An empty field becomes null, which removes the limit, while undefined would not say that
      // anything should change.
      const message = await onSave(values.limit ? toCardMoney(values.limit) : null);
      // Returning the message makes the form show it at its button; undefined tells it that the
      // limit was saved.
      return message ? { message } : undefined;
    },
  });
  return (
    <Box gap="between-lg">
      <Heading.Md>{title}</Heading.Md>
      <FormTextField
        form={form}
        name="limit"
        type="currency"
        label="Amount"
        helperText="Leave it empty for no limit."
      />
      <SubmitButton form={form} content="Save" />
    </Box>
  );
}

function LimitRow({ icon, title, limit, onSave }: LimitProps & { icon: string }) {
  const sheet = useRef<SheetHandle>(null);

  // Wraps the save so that the sheet closes once it worked. The message has to be passed on as
  // well, or the form would take a refusal for a success.
  async function saveAndClose(wanted: CardMoney | null) {
    const message = await onSave(wanted);
    if (!message) sheet.current?.close();
    return message;
  }

  return (
    <>
      <LinkRow
        icon={icon}
        title={title}
        note={limit ? formatCardAmount(limit.amount) : 'No limit'}
        onPress={() => sheet.current?.present()}
      />
      <SheetPartial ref={sheet} accessibilityLabel={title}>
        <LimitForm title={title} limit={limit} onSave={saveAndClose} />
      </SheetPartial>
    </>
  );
}

/**
 * The permissions are passed apart from the user because an invitation may have none, so the
 * caller has to check for them first.
 */
interface Props {
  cardId: string;
  user: AuthorizedUserInvitation;
  permissions: UserPermissions;
}

export function AuthorizedUserPermissions({ cardId, user, permissions }: Props) {
  const { getErrorMessage } = useQueryError();
  // The switch, the limits and the recipient share this one mutation, so the switch is also
  // disabled while one of the others is being saved.
  const [updatePermissions, { isLoading }] = useUpdateAuthorizedUserPermissionsMutation();
  const recipientSheet = useRef<SheetHandle>(null);
  // Labels both the row and the options of the sheet, so the same name stands in both places.
  const recipients = { OWNER: 'You', AUTHORIZED_USER: user.firstName };

  /** Resolves to why it wasn’t saved. */
  async function save(changes: Partial<UserPermissions>) {
    const { error } = await updatePermissions({ cardId, invitationId: user.invitationId, ...changes });
    if (!error) return undefined;
    const { message } = getErrorMessage(error);
    showErrorBanner(message);
    return message;
  }

  // On failure the sheet stays open for another try, and the banner has already told why.
  async function chooseRecipient(rewardsRecipient: Recipient) {
    const message = await save({ rewardsRecipient });
    if (!message) recipientSheet.current?.close();
  }

  // The row for the rewards is left out for a child, which leaves nothing that opens the recipient
  // sheet. Each limit is saved under its own name, so changing one doesn't send the other.
  return (
    <>
      <RowGroup title="Permissions">
        <SwitchRow
          icon="credit-card-regular"
          title="Allow purchases"
          note="Turn this off to freeze their card"
          isOn={permissions.canMakePurchases}
          isDisabled={isLoading}
          onChange={(canMakePurchases) => void save({ canMakePurchases })}
        />
        <LimitRow
          icon="calendar-blank-regular"
          title="Monthly limit"
          limit={permissions.monthlyLimit}
          onSave={(monthlyLimit) => save({ monthlyLimit })}
        />
        <LimitRow
          icon="receipt-regular"
          title="Limit per transaction"
          limit={permissions.transactionLimit}
          onSave={(transactionLimit) => save({ transactionLimit })}
        />
        {user.role !== 'CHILD' && (
          <LinkRow
            icon="coins-regular"
            title="Rewards go to"
            note={recipients[permissions.rewardsRecipient]}
            onPress={() => recipientSheet.current?.present()}
          />
        )}
      </RowGroup>
      <RewardsRecipientSheet
        ref={recipientSheet}
        labels={recipients}
        selected={permissions.rewardsRecipient}
        onSelect={(recipient) => void chooseRecipient(recipient)}
      />
    </>
  );
}
