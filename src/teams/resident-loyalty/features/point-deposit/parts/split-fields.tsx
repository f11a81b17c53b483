import { formatPoints } from '@core/services/format/amounts';
import { Radio } from '@kit/controls/selection/Radio';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { accountsOf, describeAccount, formatShare, nameAccount, parseAmount, updateRecipient } from '../rules';
import type { PointSplitForm, PointSplitRecipient, SplitType } from '../types';

interface SheetStepProps {
  /** What follows another step is said at once to members who use a screen reader. */
  role?: 'alert' | 'status';
  title: string;
  text: string;
  children: ReactNode;
}

export const SheetStep = ({ role, title, text, children }: SheetStepProps) => (
  <Box gap="between-lg">
    <Box role={role} gap="between-xs">
      <Heading.Md>{title}</Heading.Md>
      <Secondary.Md>{text}</Secondary.Md>
    </Box>
    {children}
  </Box>
);

export const SplitTypeControl = ({ type, onChange }: { type: SplitType; onChange: (type: SplitType) => void }) => (
  <ButtonSegmented
    choices={2}
    accessibilityLabel="How to divide the points"
    segmentContent={['Split evenly', 'Custom']}
    position={type === 'manual-split' ? 1 : 0}
    onPositionChange={(position) => onChange(position === 1 ? 'manual-split' : 'equal-split')}
  />
);

interface RecipientsProps {
  form: PointSplitForm;
  type: SplitType;
  ownResidentIds: string[];
  onChange: (form: PointSplitForm) => void;
}

export const SplitRecipients = ({ form, type, ownResidentIds, onChange }: RecipientsProps) => (
  <RowGroup>
    {form.recipients.map((recipient) => (
      <ItemRow
        key={recipient.id}
        title={ownResidentIds.includes(recipient.id) ? `${recipient.name} (you)` : recipient.name}
        note={describeAccount(recipient)}
        mask="note"
        trailing={
          type === 'manual-split' ? (
            <TextEntryWholeNumber
              label={`Points for ${recipient.name}`}
              variant="simple"
              size="compact"
              placeholder="0"
              maxLength={9}
              hasActionRight={false}
              hasError={recipient.pointAmount > 0 && form.remainingClaimablePoints < 0}
              value={recipient.pointAmount ? formatPoints(recipient.pointAmount) : ''}
              onChangeText={(text) => onChange(updateRecipient(form, recipient.id, { pointAmount: parseAmount(text) }))}
              style={styles.field}
            />
          ) : (
            <Strong.Xxs tabular>{formatShare(recipient.pointAmount)}</Strong.Xxs>
          )
        }
      />
    ))}
  </RowGroup>
);

interface AccountChoicesProps {
  recipients: PointSplitRecipient[];
  onChoose: (residentId: string, zelkMemberId: string) => void;
  /** The step's action. */
  children: ReactNode;
}

export const AccountChoices = ({ recipients, onChoose, children }: AccountChoicesProps) => (
  <SheetStep
    title="Choose an account"
    text="Some residents have more than one Zelk account. Pick where their points go."
  >
    {recipients.map((recipient) => (
      <Box key={recipient.id} role="radiogroup" aria-label={recipient.name}>
        <Strong.Xxs>{recipient.name}</Strong.Xxs>
        {Object.entries(accountsOf(recipient)).map(([zelkMemberId, email]) => (
          <ItemRow
            key={zelkMemberId}
            mask
            title={nameAccount(email)}
            trailing={<Radio isSelected={zelkMemberId === recipient.zelkMemberId} />}
            onPress={() => onChoose(recipient.id, zelkMemberId)}
          />
        ))}
      </Box>
    ))}
    {children}
  </SheetStep>
);

const styles = StyleSheet.create({ field: { width: 96 } });
