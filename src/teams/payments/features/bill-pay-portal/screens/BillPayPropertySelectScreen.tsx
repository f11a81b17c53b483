import { useTask } from '@app/shared/tasks/use-task';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { type Form, FormTextField, useZodForm } from '@kit/screen/form';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import * as z from '@platform/validation/zod.ahead';
import { useState } from 'react';
import { useWatch } from 'react-hook-form';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { IconLine } from '../parts/IconLine';
import { PropertyUrlDropdown } from '../parts/PropertyUrlDropdown';
import { BillPayUnsupportedPropertySheet } from '../parts/sheets';
import { SELECT_COPY, USE_ACCOUNT_NUMBERS } from '../texts';
import { useBillPayConnection, useBillPayFeatureFlag, useBillPayMutateConnection } from '../use-connection';
import { useValidateSource } from '../use-validate-source';

const schema = z.object({ rentPaymentUrl: z.string().trim().min(1, 'Required') });

function BillPayConnect({ form, onPick }: { form: Form<z.input<typeof schema>>; onPick: (url: string) => void }) {
  const typed = useWatch({ control: form.control, name: 'rentPaymentUrl' }).trim().toLowerCase();
  const { dropdownItems } = SELECT_COPY;
  const selectedIndex = dropdownItems.findIndex(({ fullUrl }) => fullUrl === typed);
  const filteredUrls = dropdownItems.filter(({ fullUrl }) => selectedIndex >= 0 || fullUrl.includes(typed));
  return (
    <>
      <FormTextField
        form={form}
        name="rentPaymentUrl"
        label="Payment portal URL"
        variant="simple"
        placeholder={SELECT_COPY.portalURLPlaceholder}
        inputMode="url"
        autoCapitalize="none"
      />
      {/* Any other address can be typed as well, and one that was picked is no search. */}
      <SearchCount
        search={typed}
        count={selectedIndex < 0 && filteredUrls.length > 0 ? filteredUrls.length : undefined}
      />
      {filteredUrls.length > 0 && (
        <Box gap="between-sm">
          <SectionHeading title={SELECT_COPY.dropdownTitle} />
          <PropertyUrlDropdown filteredUrls={filteredUrls} selectedIndex={selectedIndex} onUrlSelect={onPick} />
        </Box>
      )}
    </>
  );
}

const DISCONNECT_FAILED = 'We couldn’t disconnect your portal. Please try again.';

/** A home has one connection at most, so another portal starts by ending this one. */
function ExistingConnection({ portalUrl }: { portalUrl: string }) {
  const { navigateTo } = useZelkNavigation();
  const { propertyDomainUrl, phase } = useBillPayConnection();
  const { handleDeleteConnection } = useBillPayMutateConnection();
  const { isPaymentMethodAvailable, deletePaymentMethod } = useCurrentPaymentHome();
  const disconnecting = useTask(DISCONNECT_FAILED);

  async function disconnect() {
    if (!(await handleDeleteConnection())) return showErrorBanner(DISCONNECT_FAILED);
    // Whoever goes on to pay in another way has no portal. Where this fails, the Rent tab offers to disconnect it once more.
    if (isPaymentMethodAvailable('AI')) await deletePaymentMethod('AI').catch(() => {});
  }

  return (
    <BillPayScreenView
      heading={SELECT_COPY.title}
      description="This home already has a portal. You can keep it or connect a different one."
      action={{
        content: 'Keep this portal',
        onPress: () => navigateTo('BillPayPropertyLogin', { portalUrl }),
      }}
      footer={
        <Button
          content="Disconnect and start over"
          size="large"
          behavior="fill"
          treatment="ghost"
          isLoading={disconnecting.isRunning}
          onPress={() => void disconnecting.run(disconnect)}
        />
      }
    >
      <RowGroup>
        <ItemRow
          icon="apartment-building-regular"
          title={propertyDomainUrl}
          note={phase === 'ready' ? 'Connected' : 'Not finished connecting'}
        />
      </RowGroup>
    </BillPayScreenView>
  );
}

function BillPayPropertySelectScreen() {
  const { navigateTo, moveOnTo } = useZelkNavigation();
  const { query, info } = useBillPayConnection();
  const { updatePortalURL } = useBillPayMutateConnection();
  const { noWayToManualAuth } = useBillPayFeatureFlag();
  const [isRefused, setIsRefused] = useState(false);
  const { result, validateSource, isLoading } = useValidateSource({
    onUnsupported: () => setIsRefused(true),
    onSupported({ url: portalUrl, sourceGuid }) {
      updatePortalURL({ portalUrl, sourceGuid });
      moveOnTo('BillPayPropertyLogin', { portalUrl, sourceGuid });
    },
  });
  const form = useZodForm({
    schema,
    defaultValues: { rentPaymentUrl: '' },
    mode: 'onSubmit',
    // Enter in the field must not get ahead of the list of blocked portals.
    onSubmit: ({ rentPaymentUrl }) => (isLoading ? undefined : validateSource(rentPaymentUrl)),
  });

  if (info?.portalUrl) return <ExistingConnection portalUrl={info.portalUrl} />;
  return (
    <BillPayScreenView
      testID="portal-select"
      heading={SELECT_COPY.title}
      description={SELECT_COPY.description}
      action={{
        content: 'Continue',
        offReason: !info && 'Try again to continue',
        isLoading: isLoading || (!info && query.isFetching),
        onPress: form.submit,
      }}
      footer={
        !noWayToManualAuth && (
          <Button
            content={USE_ACCOUNT_NUMBERS}
            size="large"
            behavior="fill"
            treatment="ghost"
            onPress={() => navigateTo('PaymentSelector', { flow: 'rent-vaccount' })}
          />
        )
      }
    >
      <QueryView query={query} errorTitle="We couldn’t check your connection">
        {() => (
          <BillPayConnect
            form={form}
            onPick={(url) => form.setValue('rentPaymentUrl', url, { shouldValidate: true })}
          />
        )}
      </QueryView>
      <IconLine icon="lock-fill" text={SELECT_COPY.helpText} />
      <BillPayUnsupportedPropertySheet
        show={isRefused}
        category={result?.category}
        onClose={() => setIsRefused(false)}
      />
    </BillPayScreenView>
  );
}

export default withBillPayHome(BillPayPropertySelectScreen);
