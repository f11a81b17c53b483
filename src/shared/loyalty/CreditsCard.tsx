import { useAuthEnforcer } from '@core/features/auth/selectors';
import { getCreditConfigOf } from '@core/features/loyalty-credits/credit-configs';
import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory, type LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

function CreditsSheetItem({ credit, category }: { credit: LoyaltyCreditInstance; category: CreditCategory }) {
  const { typeDetails, expirationDate, isEligible } = credit;
  const expires = expirationDate && formatCalendarDate(expirationDate, 'MM/DD/YY');
  return (
    <ItemRow
      icon={getCreditConfigOf(category)?.icon}
      title={
        typeDetails?.description ||
        (category === CreditCategory.Fitness ? 'Class Credit' : creditsContent[category].defaultCreditName)
      }
      note={expires && `Expires ${expires}`}
      isDisabled={!isEligible}
    />
  );
}

/** Says how many credits the member has for this category; nothing without any. */
export function CreditsCard({ category }: { category: CreditCategory }) {
  const { isAuthenticated } = useAuthEnforcer();
  const { credits } = useLoyaltyCredits({ isAuthenticated, category });
  const { heading, subHeading, sheetHeading, sheetDescription } = creditsContent[category];
  const [isOpen, setIsOpen] = useState(false);
  if (credits.length === 0) return null;
  return (
    <Box
      gap="between-md"
      p="padding-3xl"
      radius="radius-xl"
      bg="element/background/container-lowest"
      borderColor="element/foreground/contour/outline-alternate"
      style={styles.card}
    >
      <View>
        <Strong.Xs>{heading}</Strong.Xs>
        <Secondary.Sm>{subHeading}</Secondary.Sm>
      </View>
      <Button
        content={credits.length === 1 ? 'View your credit' : `View your ${credits.length} credits`}
        color="secondary"
        size="small"
        behavior="fill"
        onPress={() => setIsOpen(true)}
      />
      {isOpen && (
        <SheetPartial
          index={0}
          accessibilityLabel={sheetHeading}
          toolbar={{ mainContent: <Heading.Xs>{sheetHeading}</Heading.Xs> }}
          onClosed={() => setIsOpen(false)}
        >
          <Box gap="between-md" pb="padding-3xl">
            {sheetDescription !== '' && <Secondary.Sm>{sheetDescription}</Secondary.Sm>}
            <Rows>
              {credits.map((credit) => (
                <CreditsSheetItem key={credit.id} credit={credit} category={category} />
              ))}
            </Rows>
          </Box>
        </SheetPartial>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({ card: { borderWidth: StyleSheet.hairlineWidth } });
