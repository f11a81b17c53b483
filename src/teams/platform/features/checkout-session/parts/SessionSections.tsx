import { CHECKOUT_COPY_SECTION, DEFAULT_ADDRESS_COPY, DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { BondTo, UiComponent } from '@core/features/checkout/types';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useOpenSession } from '../open-session';
import sections from '../sections';
import { CheckoutUiComponentRenderer } from './CheckoutUiComponentRenderer';

/** Parts that lay out their own surface. */
const FREE = new Set(['PAYMENT_SUMMARY', 'TERMS_AND_CONDITIONS']);

const Group = ({ components }: { components: readonly UiComponent[] }) =>
  components.length > 0 && (
    <RowGroup>
      {components.map((component, index) => (
        <CheckoutUiComponentRenderer key={`${component.type} ${index}`} {...component} />
      ))}
    </RowGroup>
  );

/** A part that isn't bound to a value reads it where another part does. */
function bindAlike(components: readonly UiComponent[]): UiComponent[] {
  const known: BondTo = Object.assign({}, ...components.map(({ config }) => config.bondTo).reverse());
  return components.map((component) => {
    const { config, type } = component;
    return FREE.has(type) ? component : { ...component, config: { ...config, bondTo: { ...known, ...config.bondTo } } };
  });
}

/** What the session asks for, section by section. Rewards stand together, above what pays the rest. */
export function SessionSections() {
  const { session } = useOpenSession();
  const { payWith } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.REWARDS, DEFAULT_REWARDS_COPY);
  const { addressTitle } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.ADDRESS, DEFAULT_ADDRESS_COPY);
  const headings = { payWith, addressTitle };

  const bound = bindAlike(session.uiComponents);

  return sections.map(({ types, header }) => {
    const components = types.flatMap((type) => bound.filter((component) => component.type === type));
    if (components.length === 0) return null;
    const grouped = components.filter(({ type }) => !FREE.has(type));
    return (
      <Box key={types[0]} gap="between-md">
        {header && <SectionHeading title={headings[header]} />}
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
