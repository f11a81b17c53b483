import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { easeInEaseOut } from '@kit/motion/layout-animations';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';

export enum FAQNameEnum {
  VACCOUNT = 'vAccount',
  BILL_PAY_AI = 'billPayAI',
  BETA_TRANSITION = 'betaTransition',
  PAYMENT_FEES = 'paymentFees',
  STUDENT_LOANS_NOT_FOUND = 'studentLoansNotFound',
}

interface Faq {
  id: string;
  question: string;
  answer: string;
}

export const FAQ_QUERY = graphql<{ faqContainer?: { faqs: Faq[] } | null }>(`
  query FaqQuery($name: String) {
    faqContainer(filter: { name: { eq: $name } }) { id faqs { id question answer(markdown: false) } }
  }
`);

interface Props {
  name: FAQNameEnum;
  title?: string;
  /** Where an answer shows: under its question, or in a sheet. */
  mode?: 'dropdown' | 'sheet';
  /** A divider under the last row. */
  border?: boolean;
}

export function FAQBlock({ name, title, mode = 'dropdown', border = false }: Props) {
  const faqs = useContentQuery(FAQ_QUERY, { variables: { name } }).data?.faqContainer?.faqs;
  const [chosen, setChosen] = useState<Faq>();
  const { ref, open } = useZelkSheet();
  const isDropdown = mode === 'dropdown';
  const Question = isDropdown ? Body.Md : Body.Sm;
  if (!faqs?.length) return null;

  const isChosen = ({ question }: Faq) => chosen?.question === question;
  function choose(faq: Faq) {
    setChosen(isDropdown && isChosen(faq) ? undefined : faq);
    if (isDropdown) LayoutAnimation.configureNext(easeInEaseOut);
    else open();
  }

  return (
    <View>
      {title && <SectionHeading title={title} />}
      <Rows>
        {faqs.map((faq) => (
          <View key={faq.id}>
            <PressTarget role="button" aria-expanded={isChosen(faq)} onPress={() => choose(faq)} style={styles.row}>
              <Question style={styles.question}>{faq.question}</Question>
              <Icon
                token={isChosen(faq) ? 'caret-up-regular' : 'caret-down-regular'}
                size="content-xs-h"
                color={SECONDARY_COLOR}
              />
            </PressTarget>
            {isDropdown && isChosen(faq) && <Secondary.Sm style={styles.answer}>{faq.answer}</Secondary.Sm>}
          </View>
        ))}
      </Rows>
      {border && <Divider />}
      {!isDropdown && (
        <SheetPartial ref={ref} accessibilityLabel={chosen?.question}>
          <Box gap="between-sm">
            <Heading.Md>{chosen?.question}</Heading.Md>
            <Secondary.Md>{chosen?.answer}</Secondary.Md>
          </Box>
        </SheetPartial>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 16 },
  question: { flex: 1 },
  answer: { paddingBottom: 16 },
});
