import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type {
  ChecklistFormComponent,
  ChecklistItem,
  FormResponse,
  ItemKey,
} from '@core/features/move-in-checklist/types';
import { useGetDocumentDownloadUrlMutation } from '@core/features/resident-services/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showAlert } from '@platform/alert';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { OptionRows } from '../../parts/OptionRows';
import { DetailRow, openWebUrl } from '../../parts/service-page';
import { useReturnToRow } from '../../parts/use-return-to-row';
import { FileField, SubmittedFiles } from './attachments';
import { useGetCommunityDocumentsQuery } from './requests';
import { answersOf, componentsOf, isAnswered, isApproved } from './rules';
import { type UploadedFile, useChecklistFileUpload } from './use-checklist-file-upload';
import { useChecklistItemSubmit } from './use-checklist-item-submit';

function LinkField({
  component: { type, label, documentId, url },
  leaseId,
}: {
  component: ChecklistFormComponent;
  leaseId: string;
}) {
  const [getDocumentUrl] = useGetDocumentDownloadUrlMutation();
  const { currentData: documents } = useGetCommunityDocumentsQuery(leaseId, {
    skip: type !== 'COMMUNITY_DOCUMENT_LINK',
  });
  const navigation = useNavigation();
  const { isRunning, run } = useTask('Unable to open document. Please try again.', (reason) =>
    showAlert('Error', reason),
  );
  async function open() {
    const address = documentId ? (await getDocumentUrl({ documentId }).unwrap()).url : url;
    if (navigation.isFocused()) await openWebUrl(address);
  }
  const note = documents?.find(({ id }) => id === documentId)?.name;
  return (
    <LinkRow
      isExternal
      icon="document-lines-regular"
      title={label}
      note={note}
      isDisabled={isRunning}
      onPress={() => void run(open)}
    />
  );
}

function SelectField({
  component: { label, options = [] },
  value,
  onSelect,
}: {
  component: ChecklistFormComponent;
  value: unknown;
  onSelect: (id: string) => void;
}) {
  const [isOpen, setIsOpen] = useState(false);
  const row = useReturnToRow(isOpen);
  return (
    <Box>
      <View ref={row} collapsable={false}>
        <LinkRow
          title={label}
          note={options.find(({ id }) => id === value)?.label ?? 'Choose one'}
          aria-expanded={isOpen}
          onPress={() => setIsOpen(!isOpen)}
        />
      </View>
      {isOpen && (
        <OptionRows
          label={label}
          options={options.map((option) => ({ value: option.id, label: option.label }))}
          selected={value}
          onSelect={(id) => {
            onSelect(id);
            setIsOpen(false);
          }}
        />
      )}
    </Box>
  );
}

/** What a resident has entered for a task and not submitted yet. */
export interface FormDraft {
  edits: FormResponse;
  files: UploadedFile[];
}

export const EMPTY_DRAFT: FormDraft = { edits: {}, files: [] };

interface Props {
  item: ChecklistItem;
  task: ItemKey;
  /** Held above the task's sheet, so that closing it loses nothing. */
  draft: FormDraft;
  onChangeDraft: (change: (draft: FormDraft) => FormDraft) => void;
  onDone: () => void;
}

export function FormTask({ item, task, draft, onChangeDraft, onDone }: Props) {
  const { edits, files } = draft;
  const uploads = useChecklistFileUpload({
    task,
    submitted: item.attachments,
    files,
    onChangeFiles: (change) => onChangeDraft((current) => ({ ...current, files: change(current.files) })),
  });
  const { submitFormItem, isLoading, error } = useChecklistItemSubmit();
  const tellWhoeverLeft = useRefusalNotice();
  const components = componentsOf(item);
  const answer = (id: string, value: string | boolean) =>
    onChangeDraft((current) => ({ ...current, edits: { ...current.edits, [id]: value } }));

  const submitted = answersOf(item);
  const answers: FormResponse = { ...submitted, ...edits };
  for (const { fieldId, gcsUri } of files)
    answers[fieldId] = [...new Set([answers[fieldId] ?? [], gcsUri].flat().map(String))];

  const unanswered = components.find((one) => !isAnswered(one, answers[one.id]));

  function finish() {
    onChangeDraft(() => EMPTY_DRAFT);
    onDone();
  }

  function submit() {
    if (isLoading) return;
    submitFormItem(task.leaseId, task.checklistId, task.itemId, answers).then(finish, (failure) =>
      tellWhoeverLeft(`We couldn’t submit “${item.title}”`, getErrorMessage(failure)),
    );
  }

  function field(component: ChecklistFormComponent) {
    const { id, type, label, required } = component;
    const value = answers[id];
    switch (type) {
      case 'INPUT_TEXT':
        return (
          <TextEntry
            key={id}
            label={required ? label : `${label} (optional)`}
            editable={!isLoading}
            value={String(value ?? '')}
            onChangeText={(text) => answer(id, text)}
          />
        );
      case 'SINGLE_SELECT':
        return <SelectField key={id} component={component} value={value} onSelect={(option) => answer(id, option)} />;
      case 'CHECKBOX':
        return (
          <ItemRow
            key={id}
            title={label}
            trailing={<Checkbox isSelected={value === true} />}
            onPress={() => answer(id, value !== true)}
          />
        );
      case 'FILE_UPLOAD':
        return <FileField key={id} component={component} uploads={uploads} />;
      case 'COMMUNITY_DOCUMENT_LINK':
      case 'LINK':
        return <LinkField key={id} component={component} leaseId={task.leaseId} />;
      default:
        return null;
    }
  }

  if (isApproved(item)) {
    return (
      <>
        {components.map(({ id, label, options }) => {
          const text = options?.find((option) => option.id === submitted[id])?.label ?? submitted[id];
          return <DetailRow key={id} label={label} value={typeof text === 'string' && text ? text : null} />;
        })}
        <SubmittedFiles item={item} task={task} />
      </>
    );
  }
  // Its form can't be read, or it is of a kind that this version doesn't know. An empty answer would complete it.
  if (components.length === 0) {
    return (
      <>
        <EmptyState
          icon="clipboard-regular"
          title="Nothing to fill in here"
          text="Ask your front desk how to finish this task."
        />
        <SubmittedFiles item={item} task={task} />
      </>
    );
  }
  return (
    <>
      {components.map(field)}
      <SubmittedFiles item={item} task={task} />
      <ErrorText>{error && getErrorMessage(error, 'We couldn’t submit this task. Please try again.')}</ErrorText>
      <Button
        behavior="fill"
        size="large"
        content={item.completionTime ? 'Save changes' : 'Submit'}
        isLoading={isLoading || uploads.uploadingFieldId !== undefined}
        offReason={unanswered && `Fill in “${unanswered.label}”`}
        onPress={submit}
      />
    </>
  );
}
