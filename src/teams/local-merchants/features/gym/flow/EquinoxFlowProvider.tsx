import { EquinoxSignUpStateContext } from '@core/features/gym/sign-up-state';
import type { MerchantEntity } from '@core/features/merchants/types';
import { type ReactNode, useContext } from 'react';
import { EquinoxSignUpStateProvider } from './EquinoxSignUpStateProvider';
import { FLOW_STEPS } from './flow';
import { EquinoxSignUpDataProvider } from './sign-up-data';
import { StepNavigationProvider } from './step-navigation';

interface Props {
  /** False: the manage sheet is mounted only when something opens it, and no link does. */
  mountManageSheet?: boolean;
  /** False: asks for nothing yet, such as under a category that has nothing of the gym. */
  isActive?: boolean;
  /** The club whose page this is on. A sign-up that starts here suggests it. */
  merchant?: MerchantEntity;
  children: ReactNode;
}

/** The sign-up, and the member's standing with the gym partner, for everything inside. Mount it once a subtree. */
export const EquinoxFlowProvider = ({ children, ...props }: Props) => (
  <StepNavigationProvider steps={FLOW_STEPS}>
    <EquinoxSignUpDataProvider>
      <EquinoxSignUpStateProvider {...props}>{children}</EquinoxSignUpStateProvider>
    </EquinoxSignUpDataProvider>
  </StepNavigationProvider>
);

/** For a gym surface that may stand inside a flow or outside one. */
export const WithinEquinoxFlow = (props: Props) =>
  useContext(EquinoxSignUpStateContext) ? props.children : <EquinoxFlowProvider {...props} />;
