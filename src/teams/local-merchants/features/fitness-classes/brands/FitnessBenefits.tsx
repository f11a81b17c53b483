import { TierBenefitTable } from '@app/teams/member-loyalty/features/tier-benefits/TierBenefitTable';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

interface Props {
  brand: string;
  title?: string;
  subtitle?: string;
}

/** What the member gets at one brand, with the way to its classes. */
export function FitnessBenefits({ brand, title: heading, subtitle }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { fitnessPartner, isLoading } = useFitnessPartner(brand);
  // Ten rows keep the studios’ search below out of sight: the benefits would push it away from under the finger.
  if (isLoading) return <LoadingRows count={10} />;
  if (!fitnessPartner) return null;
  const { name, benefits, tierTables } = fitnessPartner;
  return (
    <Box gap="between-lg" testID="brand-benefits">
      <Box gap="between-sm">
        <SectionHeading title={heading ?? `Your benefits at ${name}`} />
        {subtitle && <Secondary.Sm>{subtitle}</Secondary.Sm>}
        {benefits.length > 0 ? (
          <Rows>
            {benefits.map(({ id, title, description, icon }) => (
              <ItemRow
                key={id}
                icon={icon?.derizName ?? 'gift-fill'}
                title={title ?? ''}
                note={description ?? undefined}
              />
            ))}
          </Rows>
        ) : (
          <Secondary.Sm>Earn points when you book through Zelk.</Secondary.Sm>
        )}
      </Box>
      {tierTables.map((table) => (
        <TierBenefitTable key={table.id} {...table} />
      ))}
      <Button
        content={`See ${name} classes`}
        color="context"
        behavior="fill"
        onPress={() => navigateTo('FitnessPartner', { brand })}
      />
    </Box>
  );
}
