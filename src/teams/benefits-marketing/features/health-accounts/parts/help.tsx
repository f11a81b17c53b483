import { externalLinks } from '@core/features/legal-documents/external-links';
import { openExternalLink } from '@core/services/links/open-link';
import { Accordion } from '@kit/controls/older/Accordion';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Chevron } from '@kit/icons/fixed-drawings';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label, Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const ITEMS = [
  {
    title: 'What is an FSA?',
    text: [
      'A Flexible Spending Account (FSA) allows you to put a specific amount of pre-tax dollars into an account each year and you can use that money on eligible purchases, like doctor visits, medicine and other eligible expenses.',
      "FSA accounts have a ‘use-it or lose-it’ rule: If the money put into an FSA account is not spent by the end of the plan year, most of it goes away, so it's important to use it.",
      'You can learn more about FSA plans by contacting your employer or plan provider.',
    ],
  },
  {
    title: 'What is an HSA?',
    text: [
      'A Health Savings Account (HSA) lets you contribute money into an account tax-free to pay for qualified medical expenses. This allows you to spend tax-free money on eligible medical costs.',
      'You can learn more about HSA plans by contacting your employer or plan provider.',
    ],
  },
  {
    title: 'Why should I apply Automatic Healthcare Savings benefits?',
    text: [
      'Automatic Healthcare Savings make it easy to automatically apply your FSA/HSA benefits to eligible items when shopping at Walgreens with any linked card, maximizing the value of your pre-tax FSA/HSA dollars, with up to 40% savings.',
    ],
  },
];

export const FAQs = () => (
  <Accordion
    icon={<Icon token="question-circle-regular" size="content-md" />}
    title="FAQs"
    items={ITEMS.map(({ title, text }) => ({
      title,
      content: <Paragraph.Sm color={SECONDARY_COLOR}>{text.join('\n\n')}</Paragraph.Sm>,
    }))}
  />
);

const ARTICLE = `${externalLinks.support.HelpCenter}/articles/automatic-healthcare-savings`;

export function LearnMore() {
  const { categoryPharmacy } = useZelkTheme();
  return (
    <PressTarget
      role="link"
      onPress={() => void openExternalLink(ARTICLE)}
      style={styles.learnMore}
      pressedStyle={styles.pressed}
    >
      <Label.Sm style={{ color: categoryPharmacy }}>Learn More</Label.Sm>
      <Chevron direction="right" color={categoryPharmacy} size={20} />
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  learnMore: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  pressed: { opacity: 0.5 },
});
