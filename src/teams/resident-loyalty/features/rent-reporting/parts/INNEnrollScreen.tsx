import { CheckRow } from '@app/shared/forms/fields';
import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { mergeEdits } from '@core/services/submission/content';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { PageFrame, usePageEndPadding } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useHomeForm } from '../../../parts/use-home-form';
import { useEnroll } from '../hooks';
import { useGetLeasePrefillQuery } from '../requests';
import { isLeaseReportable } from '../rules';
import { LeaseSummary } from './LeaseSummary';
import { LeaseFormSheet } from './RentReportingLeaseForm';
import { RentReportingPastPayments } from './RentReportingPastPayments';
import { TermsButton } from './TermsButton';

interface LeaseEdits {
  /** The property's details when the member last changed them. It may have corrected others since. */
  shown: RentReportingForm;
  edited: RentReportingForm;
}

export function INNEnrollScreen({ title = 'Confirm your lease' }: { title?: string }) {
  const prefill = useGetLeasePrefillQuery();
  const sheet = useZelkSheet();
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const paddingBottom = usePageEndPadding();
  // They may go back to read the common questions. The former rent would then be reported without a word.
  const [edits, setEdits] = useHomeForm<LeaseEdits | undefined>('lease_edits', undefined);
  const { enroll, isEnrolling, error } = useEnroll('INN', () => setEdits(undefined), edits?.edited);
  const [isConfirmed, setIsConfirmed] = useState(false);
  const [isTickMissing, setIsTickMissing] = useState(false);
  const held = prefill.currentData;
  const form = held && edits ? mergeEdits(held, edits.shown, edits.edited) : held;
  const change = (edited: RentReportingForm) => held && setEdits({ shown: held, edited });

  function handlePressSetup() {
    if (form && !isLeaseReportable(form)) return sheet.open();
    if (form && isConfirmed) return enroll(form);
    scroller.current?.scrollToEnd({ animated: true });
    setIsTickMissing(true);
  }

  return (
    <PageFrame
      footer={
        form && (
          <>
            <ErrorText isTriedAgain={isEnrolling}>{error}</ErrorText>
            <Button
              content="Set up rent reporting"
              size="large"
              behavior="fill"
              isLoading={isEnrolling}
              onPress={handlePressSetup}
            />
          </>
        )
      }
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={scroller}
        contentContainerStyle={[styles.content, { paddingBottom }]}
      >
        <Box gap="between-xs">
          <Heading.Xl maxFontSizeMultiplier={1.75}>{title}</Heading.Xl>
          <Secondary.Md>We got these details from your property. Make sure they match your lease.</Secondary.Md>
        </Box>
        <QueryView query={{ ...prefill, currentData: form }} errorTitle="We couldn’t load your lease">
          {(lease) => (
            <>
              <LeaseSummary lease={lease} onEdit={sheet.open} />
              <RentReportingPastPayments form={lease} onChange={change} />
              <Box gap="between-2xs">
                <TermsButton />
                <CheckRow
                  label="These details are correct, and I agree to the rent reporting terms"
                  isChecked={isConfirmed}
                  onChange={setIsConfirmed}
                />
                {isTickMissing && !isConfirmed && <ErrorText>Check the box to continue</ErrorText>}
              </Box>
              <LeaseFormSheet sheet={sheet} currentData={lease} setCurrentData={change} />
            </>
          )}
        </QueryView>
      </ScrollView>
    </PageFrame>
  );
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 20, paddingTop: 8, gap: 20 } });
