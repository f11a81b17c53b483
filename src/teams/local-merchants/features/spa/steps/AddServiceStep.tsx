import type { SpaService } from '@core/features/spa/types';
import { useSpaCatalog } from '@core/features/spa/use-spa';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { LoadingState } from '@kit/screen/loading';
import { Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { useSpaFlow } from '../flow';
import { ServiceCard, ServiceCardSkeleton } from '../parts/ServiceCard';
import { ServiceConfigurationSheet } from '../parts/ServiceConfigurationSheet';
import { EquinoxCreditBanner, SpaCreditBanner } from '../parts/SpaCreditBanner';
import { StepPage } from '../parts/StepPage';

export function AddServiceStep() {
  const { stepData, setSelectedService, goToNextStep, goToPreviousStep } = useSpaFlow();
  const { serviceGroups, catalogData, isLoading, isFetching, isError, error, refetch } = useSpaCatalog(
    stepData.selectedLocation?.zelkLocationId,
  );
  const [category, setCategory] = useState<string>();
  const [service, setService] = useState<SpaService>();
  const sheet = useZelkSheet();
  const shown = serviceGroups.filter(({ title }) => !category || title === category);

  // The sheet mounts with the first treatment that is pressed.
  useEffect(() => {
    if (service) sheet.open();
  }, [service, sheet]);

  function content() {
    if (isLoading) {
      return (
        <LoadingState>
          <ServiceCardSkeleton />
          <ServiceCardSkeleton />
          <ServiceCardSkeleton />
        </LoadingState>
      );
    }
    if (serviceGroups.length === 0 && isError) {
      return (
        <ErrorState title="We couldn’t load the treatments" onRetry={refetch} isRetrying={isFetching} error={error} />
      );
    }
    if (serviceGroups.length === 0) {
      return (
        <EmptyState
          icon="lotus-regular"
          title="No treatments here right now"
          text="Another club may have what you’re looking for."
          action={{ label: 'Choose another club', onPress: () => void goToPreviousStep() }}
        />
      );
    }
    return shown.map(({ title, services }) => (
      <Box key={title} gap="between-2xs">
        <SectionHeading title={title} />
        <Rows>
          {services.map((each) => (
            <ServiceCard
              key={each.id}
              service={each}
              // A new object, so that the treatment whose sheet was closed opens again.
              onPress={() => setService({ ...each })}
            />
          ))}
        </Rows>
      </Box>
    ));
  }

  return (
    <StepPage heading="Choose a treatment" description={stepData.selectedLocation?.name}>
      {serviceGroups.length > 1 && (
        <ChipGroup>
          {serviceGroups.map(({ title }) => (
            <ChipFilter
              key={title}
              content={title}
              isSelected={title === category}
              onPress={() => setCategory(title === category ? undefined : title)}
            />
          ))}
        </ChipGroup>
      )}
      <SearchCount
        search={category ?? ''}
        count={isLoading ? undefined : shown.flatMap(({ services }) => services).length}
      />
      {catalogData?.hasComplimentarySession && <SpaCreditBanner />}
      {/* What comes in above would push its button away. */}
      {!isLoading && <EquinoxCreditBanner />}
      {content()}
      {service && (
        <ServiceConfigurationSheet
          key={service.id}
          sheet={sheet}
          service={service}
          isComplimentary={catalogData?.hasComplimentarySession}
          selected={stepData.selectedService?.service.id === service.id ? stepData.selectedService : undefined}
          onAdd={(selected) => {
            sheet.close();
            setSelectedService(selected);
            goToNextStep();
          }}
        />
      )}
    </StepPage>
  );
}
