/*
 * Collects a name and an optional description and sends them to the property as a request for a
 * group. The caller owns the form, and this sheet reports each change upward as a whole new form.
 * The mutation supplies the busy state and the error in the sheet, and a failure is also passed to
 * the refusal notice.
 */
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { selectPropertyUuid } from '@core/features/residence/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Secondary } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';
import { ServiceSheet } from '../../../parts/service-page';
import { useRequestCommunityGroupMutation } from '../requests';

/**
 * Both the starting value and the shape of the form. It is put back after a successful request, so
 * the next one begins blank.
 */
export const EMPTY_GROUP = { name: '', description: '' };

interface Props {
  /** Held above the sheet, so that closing it loses nothing. */
  form: typeof EMPTY_GROUP;
  /**
   * Takes a complete form, not a partial change or an updater, so each field spreads the current
   * form and replaces its own key.
   */
  onChangeForm: (form: typeof EMPTY_GROUP) => void;
  onClose: () => void;
}

/** Asks the property for a new group. */
export function CreateGroupSheet({ form, onChangeForm, onClose }: Props) {
  const propertyUuid = useSelector(selectPropertyUuid) ?? '';
  const [requestGroup, { isLoading, error }] = useRequestCommunityGroupMutation();
  const tellWhoeverLeft = useRefusalNotice();
  const { name, description } = form;
  // Success and failure are two arguments of one then, so an error thrown by the success handler
  // isn't reported as a refused request. On failure the form isn't touched, and the member can
  // send the same text again. The fields are locked while the request runs, because success
  // empties the form and would wipe anything typed meanwhile.
  const send = () =>
    requestGroup({ propertyUuid, name, description })
      .unwrap()
      .then(
        () => {
          onChangeForm(EMPTY_GROUP);
          onClose();
          showToast({ title: 'Your request was sent to your property.', type: 'positive' });
        },
        (failure) => tellWhoeverLeft('We couldn’t request your group', getErrorMessage(failure)),
      );
  return (
    <ServiceSheet
      title="Create a group"
      onClose={onClose}
      action={{ content: 'Send request', isLoading, offReason: !name.trim() && 'Name your group', onPress: send }}
      error={error && getErrorMessage(error, 'We couldn’t send your request. Please try again.')}
    >
      <Secondary.Md>Your property approves new groups. You’ll be its first member.</Secondary.Md>
      <TextEntry
        label="Group name"
        maxLength={60}
        editable={!isLoading}
        value={name}
        onChangeText={(typed) => onChangeForm({ ...form, name: typed })}
      />
      <TextEntry
        label="What’s it about? (optional)"
        multiline
        hasActionRight={false}
        maxLength={300}
        editable={!isLoading}
        value={description}
        onChangeText={(typed) => onChangeForm({ ...form, description: typed })}
      />
    </ServiceSheet>
  );
}
