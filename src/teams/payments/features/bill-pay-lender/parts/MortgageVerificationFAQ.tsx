import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useVerificationFaqCopy } from '../texts';

export const FAQItem = ({ question, onPress }: { question: string; onPress: () => void }) => (
  <>
    <Divider size="XS" />
    <PressTarget role="button" onPress={onPress} style={styles.item}>
      <Body.Sm color={SECONDARY_COLOR} style={styles.fill}>
        {question}
      </Body.Sm>
      <Icon token="info-regular" size="content-sm" color={SECONDARY_COLOR} />
    </PressTarget>
  </>
);

export const FAQSheetContent = ({
  title,
  onClose,
  children,
}: {
  title: string;
  onClose: () => void;
  children: ReactNode;
}) => (
  <Box gap="between-md">
    <Box flexDirection="row" alignItems="center" gap="between-md">
      <Heading.Sm style={styles.fill}>{title}</Heading.Sm>
      <ButtonIcon icon="x-bold" treatment="ghost" size="small" accessibilityLabel="Close" onPress={onClose} />
    </Box>
    {children}
  </Box>
);

function Question({ title, body }: { title: string; body: string }) {
  const { ref, open, close } = useZelkSheet();
  return (
    <>
      <FAQItem question={title} onPress={open} />
      <SheetPartial ref={ref} accessibilityLabel={title}>
        <FAQSheetContent title={title} onClose={close}>
          <Secondary.Md>{body}</Secondary.Md>
        </FAQSheetContent>
      </SheetPartial>
    </>
  );
}

export function MortgageVerificationFAQ() {
  const copy = useVerificationFaqCopy();
  return (
    <View>
      <Question title={copy.whyVerifyTitle} body={copy.whyVerifyBody} />
      <Question title={copy.whereToFindTitle} body={copy.whereToFindBody} />
    </View>
  );
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  fill: { flex: 1 },
});
