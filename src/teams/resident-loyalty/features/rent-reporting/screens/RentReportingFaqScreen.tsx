import { Page } from '@kit/screen/Page';
import { View } from 'react-native';
import { CollapsibleItem } from '../parts/CollapsibleItem';
import { FAQS } from '../texts';

export default function RentReportingFaqScreen() {
  return (
    <Page heading="Common questions" description="How rent reporting works.">
      <View>
        {FAQS.map((faq, index) => (
          <CollapsibleItem
            key={faq.title}
            {...faq}
            initialOpen={index === 0}
            showBottomBorder={index === FAQS.length - 1}
          />
        ))}
      </View>
    </Page>
  );
}
