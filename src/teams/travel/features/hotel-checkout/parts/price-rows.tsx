import { externalLinks } from '@core/features/legal-documents/external-links';
import type { DollarAmount } from '@core/services/format/money';
import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { formatAmount } from '@travel/amounts';
import { hotelStrings } from '@travel/texts/hotels';
import { travelStrings } from '@travel/texts/travel';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Which explanations are open, each on its own. */
export function useTaxesDisclaimer() {
  const [isTaxesExpanded, setTaxesExpanded] = useState(false);
  const [isFeesExpanded, setFeesExpanded] = useState(false);
  return {
    isTaxesExpanded,
    isFeesExpanded,
    toggleTaxesExpander: () => setTaxesExpanded((isExpanded) => !isExpanded),
    toggleFeesExpander: () => setFeesExpanded((isExpanded) => !isExpanded),
  };
}

const InfoCard = ({ children }: { children: ReactNode }) => (
  <Box bg="element/background/container" radius="radius-md" p="padding-xl" style={styles.info}>
    {children}
  </Box>
);

interface RowProps {
  label: string;
  value: string;
  isExpanded: boolean;
  onToggle: () => void;
  children: ReactNode;
}

/** One line of a price whose explanation opens under it. */
const ExplainedLine = ({ label, value, isExpanded, onToggle, children }: RowProps) => (
  <View>
    <PressTarget role="button" aria-expanded={isExpanded} onPress={onToggle} reach={4} style={styles.line}>
      <View style={styles.label}>
        <Label.Sm color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
          {label}
        </Label.Sm>
        <Icon token={isExpanded ? 'caret-up-bold' : 'info-regular'} size="content-2xs-h" color={SECONDARY_COLOR} />
      </View>
      <Label.Sm tabular>{value}</Label.Sm>
    </PressTarget>
    {isExpanded && <InfoCard>{children}</InfoCard>}
  </View>
);

const openTerms = () => void openLink(externalLinks.Legal.ZelkPlatformTerms);

interface TaxesProps {
  taxes: DollarAmount;
  fees: DollarAmount;
  currency: string;
}

/** Taxes and fees, each only when there are any. */
export function TaxesAndFees({ taxes, fees, currency }: TaxesProps) {
  const { isTaxesExpanded, isFeesExpanded, toggleTaxesExpander, toggleFeesExpander } = useTaxesDisclaimer();
  return (
    <>
      {taxes !== 0 && (
        <ExplainedLine
          label="Taxes"
          value={formatAmount(taxes, currency)}
          isExpanded={isTaxesExpanded}
          onToggle={toggleTaxesExpander}
        >
          <Secondary.Xs>{hotelStrings.TAXES_DISCLAIMER}</Secondary.Xs>
        </ExplainedLine>
      )}
      {fees !== 0 && (
        <ExplainedLine
          key="fees-section"
          label="Fees"
          value={formatAmount(fees, currency)}
          isExpanded={isFeesExpanded}
          onToggle={toggleFeesExpander}
        >
          <Secondary.Xs>
            {hotelStrings.FEES_DISCLAIMER}{' '}
            <Secondary.Xs role="link" underline onPress={openTerms}>
              terms and conditions.
            </Secondary.Xs>
          </Secondary.Xs>
        </ExplainedLine>
      )}
    </>
  );
}

/** Zelk Cash pays for an upgrade when the stay is booked, also when the property charges the stay itself. */
export const RoomUpgradeLine = ({ cost = 0, label = 'Room upgrade' }: { cost?: DollarAmount; label?: string }) =>
  cost > 0 ? <ValueLine label={label} value={`${formatAmount(cost)} in Zelk Cash`} /> : null;

interface DueAtPropertyProps {
  amount: DollarAmount;
  currency: string;
}

/** What the property collects on top of what is paid here. */
export const DueAtPropertyCard = ({ amount, currency }: DueAtPropertyProps) => (
  <InfoCard>
    <ValueLine label={travelStrings.DUE_AT_PROPERTY} value={formatAmount(amount, currency)} />
    <Secondary.Xs>{travelStrings.DUE_AT_PROPERTY_NOTICE}</Secondary.Xs>
  </InfoCard>
);

const styles = StyleSheet.create({
  info: { marginTop: 8, marginBottom: 4 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingVertical: 5,
  },
  label: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 5 },
});
