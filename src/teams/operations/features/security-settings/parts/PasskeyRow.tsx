import { formatPasskeyDate, getPasskeyDisplayName, getPasskeyIcon } from '@app/teams/platform/features/passkeys/rules';
import type { PasskeyRecord } from '@app/teams/platform/features/passkeys/types';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ItemRow } from '@kit/screen/rows';
import { StyleSheet, View } from 'react-native';

interface Props {
  passkey: PasskeyRecord;
  onRename: () => void;
  onDelete: () => void;
}

export function PasskeyRow({ passkey, onRename, onDelete }: Props) {
  const name = getPasskeyDisplayName(passkey);
  return (
    <ItemRow
      icon={getPasskeyIcon(passkey)}
      title={name}
      note={formatPasskeyDate(passkey.createdDate)}
      trailing={
        <View style={styles.actions}>
          <ButtonIcon
            icon="pencil-simple-regular"
            treatment="ghost"
            color="harmony"
            size="medium"
            accessibilityLabel={`Rename ${name}`}
            onPress={onRename}
          />
          <ButtonIcon
            icon="trash-regular"
            treatment="ghost"
            color="harmony"
            size="medium"
            accessibilityLabel={`Delete ${name}`}
            onPress={onDelete}
          />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row', marginRight: -10 } });
