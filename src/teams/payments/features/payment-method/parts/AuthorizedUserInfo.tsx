import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import { type CoreSheetController, useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import { StyleSheet, View } from 'react-native';

export const AuthorizedUserInfoTrigger = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.trigger}>
    <ButtonLink size="small" content="Why can’t I use this card?" leftIcon="info-regular" onPress={onPress} />
  </View>
);

/** The explanation alone, for a screen whose trigger stands in another sheet. */
export const AuthorizedUserExplanation = ({ ref, close }: Pick<CoreSheetController, 'ref' | 'close'>) => (
  <CoreSheet ref={ref} title="You’re an authorized user" primaryBtnProps={{ label: 'Got it', onPress: close }}>
    <Secondary.Md>
      Only the primary cardholder can pay rent with this Zelk Card. You can keep using it for everyday purchases, and
      pay your rent from a bank account or with a card of your own.
    </Secondary.Md>
  </CoreSheet>
);

/** Under the row of a card that the member holds as an authorized user. */
export function AuthorizedUserInfoSheet() {
  const { ref, open, close } = useCoreSheet();
  return (
    <>
      <AuthorizedUserInfoTrigger onPress={open} />
      <AuthorizedUserExplanation ref={ref} close={close} />
    </>
  );
}

const styles = StyleSheet.create({ trigger: { paddingLeft: 52, marginTop: -6, paddingBottom: 10 } });
