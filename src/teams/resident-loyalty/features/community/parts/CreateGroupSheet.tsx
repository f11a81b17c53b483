import { selectPropertyUuid } from '@core/features/residence/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { ServiceSheet } from '../../../parts/service-page';
import { useRequestCommunityGroupMutation } from '../requests';

/** Asks the property for a new group. */
export function CreateGroupSheet({ onClose }: { onClose: () => void }) {
  const propertyUuid = useSelector(selectPropertyUuid) ?? '';
  const [requestGroup, { isLoading, error }] = useRequestCommunityGroupMutation();
  const [name, setName] = useState('');
  const [description, setDescription] = useState('');
  const send = () =>
    requestGroup({ propertyUuid, name, description })
      .unwrap()
      .then(onClose, () => {});
  return (
    <ServiceSheet
      title="Create a group"
      onClose={onClose}
      action={{ content: 'Send request', isLoading, offReason: !name.trim() && 'Name your group', onPress: send }}
    >
      <Secondary.Md>Your property approves new groups. You’ll be its first member.</Secondary.Md>
      <TextEntry label="Group name" maxLength={60} editable={!isLoading} value={name} onChangeText={setName} />
      <TextEntry
        label="What’s it about? (optional)"
        multiline
        hasActionRight={false}
        maxLength={300}
        editable={!isLoading}
        value={description}
        onChangeText={setDescription}
      />
      <ErrorText>{error && getErrorMessage(error, 'We couldn’t send your request. Please try again.')}</ErrorText>
    </ServiceSheet>
  );
}
