import { useWrongField } from '@app/shared/forms/use-wrong-field';
import { normalizePhoneNumber } from '@core/features/gym/member-info';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { FieldPair } from '@kit/layout/FieldPair';
import { useState } from 'react';
import { ExpandableRow } from './checkout/ExpandableRow';
import { findMemberInfoErrors, formatDateOfBirthEntry, type SignUpMemberInfo } from './member-details';

interface Props {
  memberInfo: SignUpMemberInfo;
  /** On file. A save keeps it unless the member types another one. */
  defaultDateOfBirth?: string;
  isOpen: boolean;
  onToggle: () => void;
  onMemberInfoChange: (info: SignUpMemberInfo) => void;
}

const formatPhone = (digits: string) => digits.replace(/^(\d{3})(\d{3})(\d{4})$/, '($1) $2-$3');

export function MemberInfo({ memberInfo, defaultDateOfBirth = '', isOpen, onToggle, onMemberInfoChange }: Props) {
  const saved = { ...memberInfo, dateOfBirth: memberInfo.dateOfBirth ?? defaultDateOfBirth };
  const [draft, setDraft] = useState(saved);
  const [isChecked, setIsChecked] = useState(false);
  const errors: Partial<Record<keyof SignUpMemberInfo, string>> = findMemberInfoErrors(draft);
  const { refOf, leadToWrong } = useWrongField<keyof SignUpMemberInfo>();
  const entry = (field: keyof SignUpMemberInfo, label: string) => ({
    ref: refOf(field),
    label,
    value: draft[field],
    onChangeText: (text: string) => setDraft((now) => ({ ...now, [field]: text })),
    hasError: isChecked && errors[field] !== undefined,
    helperText: isChecked ? errors[field] : undefined,
  });

  function toggle() {
    setDraft(saved);
    setIsChecked(false);
    onToggle();
  }

  function save() {
    setIsChecked(true);
    if (leadToWrong(errors)) return;
    const { firstName, lastName, middleName, phone, dateOfBirth } = draft;
    onMemberInfoChange({
      firstName: firstName.trim(),
      lastName: lastName.trim(),
      middleName: middleName.trim(),
      phone: normalizePhoneNumber(phone),
      dateOfBirth,
    });
    onToggle();
  }

  const name = [memberInfo.firstName, memberInfo.lastName].filter(Boolean).join(' ');
  return (
    <ExpandableRow
      icon="user-regular"
      title="Personal details"
      summary={[name, formatPhone(memberInfo.phone)].filter(Boolean).join(' · ') || undefined}
      placeholder="Name, phone and date of birth"
      isOpen={isOpen}
      onToggle={toggle}
      onSave={save}
    >
      <FieldPair>
        <TextEntry {...entry('firstName', 'First name')} autoComplete="given-name" />
        <TextEntry {...entry('lastName', 'Last name')} autoComplete="family-name" />
      </FieldPair>
      <TextEntry {...entry('middleName', 'Middle name (optional)')} autoComplete="additional-name" />
      <TextEntry {...entry('phone', 'Phone number')} autoComplete="tel" inputMode="tel" />
      <TextEntry
        {...entry('dateOfBirth', 'Date of birth')}
        placeholder="YYYY-MM-DD"
        inputMode="numeric"
        onChangeText={(text) => setDraft((now) => ({ ...now, dateOfBirth: formatDateOfBirthEntry(text) }))}
      />
    </ExpandableRow>
  );
}
