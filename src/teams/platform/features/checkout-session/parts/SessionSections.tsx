import { CHECKOUT_COPY_SECTION, DEFAULT_ADDRESS_COPY, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { UiComponent } from '@core/features/checkout/types';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useOpenSession } from '../open-session';
import sections from '../sections';
import { CheckoutUiComponentRenderer } from './CheckoutUiComponentRenderer';
import { Rows } from './rows';

/** Parts that lay out their own surface. */
const FREE = new Set(['PAYMENT_SUMMARY', 'TERMS_AND_CONDITIONS']);

const Group = ({ components }: { components: readonly UiComponent[] }) =>
  components.length > 0 && (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View style={styles.flush}>
        <Rows>
          {components.map((component, index) => (
            <CheckoutUiComponentRenderer key={`${component.type} ${index}`} {...component} />
          ))}
        </Rows>
      </View>
    </Card>
  );

/** What the session asks for, section by section. Rewards stand together, above what pays the rest. */
export function SessionSections() {
  const { session } = useOpenSession();
  const { payWith } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { addressTitle } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.ADDRESS, DEFAULT_ADDRESS_COPY);
  const headings = { payWith, addressTitle };

  return sections.map(({ types, header }) => {
    const components = types.flatMap((type) => session.uiComponents.filter((component) => component.type === type));
    if (components.length === 0) return null;
    const grouped = components.filter(({ type }) => !FREE.has(type));
    return (
      <Box key={types[0]} gap="between-md">
        {header && <Heading.Xs>{headings[header]}</Heading.Xs>}
        {components
          .filter(({ type }) => FREE.has(type))
          .map((component, index) => (
            <CheckoutUiComponentRenderer key={`${component.type} ${index}`} {...component} />
          ))}
        <Group components={grouped.filter(({ type }) => type !== 'PAYMENT_METHOD')} />
        <Group components={grouped.filter(({ type }) => type === 'PAYMENT_METHOD')} />
      </Box>
    );
  });
}

const styles = StyleSheet.create({ flush: { marginVertical: -12 } });
