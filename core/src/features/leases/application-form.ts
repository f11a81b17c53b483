interface RawField {
  rawName: string;
  required?: boolean;
  maxlength?: number;
  format?: string;
  choices?: string[];
}

export interface ApplicationFormResponse {
  fields?: { applicationField: RawField }[];
  groupFields?: { rawGroupName: string; instances: { field: RawField }[][] }[];
}

export type ApplicationFormField = {
  id: string;
  field_name: string;
  requirement: 'required' | 'optional';
  validation?: { maxlength: number };
} & (
  | { type: 'date' }
  | { type: 'select'; options: { value: string; text: string }[] }
  | { type: 'input'; input_type: 'text' }
);

export interface ApplicationFormSection {
  id: string;
  title: string;
  fields: ApplicationFormField[];
}

function toField({ rawName, required, maxlength, format, choices }: RawField): ApplicationFormField {
  const field = {
    id: rawName,
    field_name: rawName,
    requirement: required ? 'required' : 'optional',
    validation: maxlength ? { maxlength } : undefined,
  } as const;
  if (format === 'date') return { ...field, type: 'date' };
  if (choices?.length) return { ...field, type: 'select', options: choices.map((text) => ({ value: text, text })) };
  return { ...field, type: 'input', input_type: 'text' };
}

export function buildApplicationForm({ fields, groupFields }: ApplicationFormResponse) {
  const general = {
    id: 'default',
    title: 'Additional Information',
    fields: (fields ?? []).map(({ applicationField }) => toField(applicationField)),
  };
  const groups = (groupFields ?? []).map(({ rawGroupName, instances }) => ({
    id: rawGroupName.toLowerCase().replace(/\s+/g, '-'),
    title: rawGroupName,
    fields: instances
      .flat()
      .map(({ field }) => toField(field))
      .filter(({ id }, index, all) => all.findIndex((field) => field.id === id) === index),
  }));
  const sections: ApplicationFormSection[] = [general, ...groups].filter((section) => section.fields.length > 0);
  return { sections };
}
