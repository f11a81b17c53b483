import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { UnderRow } from '@kit/screen/UnderRow';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { StyleSheet } from 'react-native';

export const AuthorizedUserInfoTrigger = ({ onPress }: { onPress: () => void }) => (
  <UnderRow style={styles.trigger}>
    <ButtonLink size="small" content="Why can’t I use this card?" leftIcon="info-regular" onPress={onPress} />
  </UnderRow>
);

/** The explanation alone, for a screen whose trigger stands in another sheet. */
export const AuthorizedUserExplanation = ({ ref, close }: Pick<SheetController, 'ref' | 'close'>) => (
  <TitledSheet
    ref={ref}
    title="You’re an authorized user"
    actions={<Button content="Got it" size="large" behavior="fill" onPress={close} />}
  >
    <Secondary.Md>
      Only the primary cardholder can pay rent with this Zelk Card. You can keep using it for everyday purchases, and
      pay your rent from a bank account or with a card of your own.
    </Secondary.Md>
  </TitledSheet>
);

/** Under the row of a card that the member holds as an authorized user. */
export function AuthorizedUserInfoSheet() {
  const { ref, open, close } = useZelkSheet();
  return (
    <>
      <AuthorizedUserInfoTrigger onPress={open} />
      <AuthorizedUserExplanation ref={ref} close={close} />
    </>
  );
}

const styles = StyleSheet.create({ trigger: { marginTop: -6, paddingBottom: 10 } });
