import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { emailSupport } from '../support';

function OONDisclaimerSupportWrapper({ home }: { home: string }) {
  return (
    <Box borderColor="element/foreground/content/on-surface" gap="between-xs" style={styles.support}>
      <Secondary.Sm>Think your building is a Zelk partner?</Secondary.Sm>
      <ButtonLink content="Contact support" onPress={() => void emailSupport('My building isn’t listed', home)} />
    </Box>
  );
}

/** Explains how payments reach a landlord, an association or a lender who isn't a partner. */
export function OONDisclaimer({ home }: { home: string }) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <RowGroup>
        <LinkRow
          icon="info-regular"
          title="This home is outside our network"
          note="You can still pay for it and earn points. See how."
          onPress={() => setOpen(true)}
        />
      </RowGroup>
      <SheetDialog show={isOpen} close={close} accessibilityLabel="Ways to pay for this home">
        <Box gap="between-md" pt="padding-4xl">
          <Heading.Sm>Ways to pay for this home</Heading.Sm>
          <View>
            <ItemRow
              icon="envelope-regular"
              title="By check"
              note="Pay with a Zelk Card, and we print a check and mail it."
            />
            <ItemRow
              icon="globe-regular"
              title="Online"
              note="Keep using the site where you pay your rent, dues, or mortgage."
            />
          </View>
          <OONDisclaimerSupportWrapper home={home} />
          <Button content="Got it" behavior="fill" onPress={close} />
        </Box>
      </SheetDialog>
    </>
  );
}

const styles = StyleSheet.create({ support: { alignItems: 'flex-start', borderTopWidth: 1, paddingTop: 12 } });
