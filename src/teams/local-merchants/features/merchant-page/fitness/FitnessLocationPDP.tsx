import type { MerchantProps } from '@app/shared/merchant/types';
import type { MerchantEntity } from '@core/features/merchants/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Suspense } from 'react';
import { PLUG_INS, PlugIn } from '../plug-ins';
import { isGymPartner } from '../rules';
import { hasClasses } from './rules';

const StudioClasses = lazyPart(() => import('./StudioClasses'));

export const EquinoxProfileCardWidget = (props: MerchantProps) => <PlugIn name="gymProfileCard" {...props} />;
export const EquinoxEntityBodyActionWidget = (props: MerchantProps) => <PlugIn name="gymActionTiles" {...props} />;

/** A studio's classes, under the member's membership at a club of the gym partner. */
export const FitnessLocationPDP = ({ merchantData: merchant }: { merchantData: MerchantEntity }) => (
  <>
    {isGymPartner(merchant) && (
      <>
        <EquinoxProfileCardWidget merchant={merchant} />
        <EquinoxEntityBodyActionWidget merchant={merchant} />
        <PlugIn name="gymSignUpBenefits" merchant={merchant} />
      </>
    )}
    {PLUG_INS.studioClasses && hasClasses(merchant) && (
      <Suspense>
        <StudioClasses merchant={merchant} />
      </Suspense>
    )}
  </>
);
