import { EquinoxSignUpStateContext } from '@core/features/gym/sign-up-state';
import { type ReactNode, useContext } from 'react';
import EquinoxManageSheetMount from '../manage/EquinoxManageSheetMount';
import { EquinoxSignUpStateProvider } from './EquinoxSignUpStateProvider';
import { FLOW_STEPS } from './flow';
import { EquinoxSignUpDataProvider } from './sign-up-data';
import { StepNavigationProvider } from './step-navigation';

interface Props {
  /** False where another part of the page mounts the sheet. */
  mountManageSheet?: boolean;
  children: ReactNode;
}

/** The sign-up, and the member's standing with the gym partner, for everything inside. Mount it once a subtree. */
export const EquinoxFlowProvider = ({ mountManageSheet = true, children }: Props) => (
  <StepNavigationProvider steps={FLOW_STEPS}>
    <EquinoxSignUpDataProvider>
      <EquinoxSignUpStateProvider>
        {children}
        {mountManageSheet && <EquinoxManageSheetMount />}
      </EquinoxSignUpStateProvider>
    </EquinoxSignUpDataProvider>
  </StepNavigationProvider>
);

/** For a gym surface that may stand inside a flow or outside one. */
export const WithinEquinoxFlow = (props: Props) =>
  useContext(EquinoxSignUpStateContext) ? props.children : <EquinoxFlowProvider {...props} />;
