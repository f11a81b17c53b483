import { CheckMemoSvg } from '@app/shared/payee/check-drawings';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { useKeptDraft } from '../forms/use-kept-draft';
import { LandlordSheets } from './LandlordSheets';

const MAX_MEMO_LENGTH = 40;

const schema = z.object({ memo: z.string().trim() });

interface Props {
  payee?: string;
  initialMemo?: string;
  submitLabel: string;
  /** May resolve to why the memo wasn't saved. */
  onSubmit: (memo: string) => Promise<{ message: string } | undefined> | Promise<void> | void;
  /** Gets what was typed when the member goes back to an earlier step. */
  onBack?: (memo: string) => void;
}

export function MemoPage({ payee, initialMemo = '', submitLabel, onSubmit, onBack }: Props) {
  const home = useSelector(selectResidentUnit);
  const form = useZodForm({ schema, defaultValues: { memo: initialMemo }, onSubmit: ({ memo }) => onSubmit(memo) });
  useKeptDraft(onBack && (() => onBack(form.getValues().memo)));
  const memo = useWatch({ control: form.control, name: 'memo' });
  const unit = home?.name ? ` ${home.name}` : '';
  // A long street is cut short before the unit, by which the payee tells neighbors apart.
  const suggestion = `${home?.lineOne}`.slice(0, MAX_MEMO_LENGTH - unit.length) + unit;
  return (
    <Page
      testID="check-memo"
      heading="Add a memo"
      description="It helps match the check to your home."
      footer={<SubmitButton form={form} content={submitLabel} />}
    >
      {/* A payee may ask for a number or code, which a keyboard would take for a word. */}
      <FormTextField
        form={form}
        name="memo"
        label="Memo (optional)"
        maxLength={MAX_MEMO_LENGTH}
        helperText={memo.length === MAX_MEMO_LENGTH ? `A memo has room for ${MAX_MEMO_LENGTH} characters.` : undefined}
        autoCorrect={false}
      />
      <SpokenMessage text={memo === suggestion ? memo : undefined} />
      {home?.lineOne && (
        <ChipAssist
          content="Use my address"
          style={{ alignSelf: 'flex-start' }}
          onPress={() => form.setValue('memo', suggestion)}
        />
      )}
      <CheckMemoSvg payee={payee} memo={memo} />
      <LandlordSheets form={{ changes: 'propertyManagerCheckMemo', submit: form.submit }} />
    </Page>
  );
}
