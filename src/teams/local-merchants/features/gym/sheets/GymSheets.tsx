import type { EquinoxEditSheet } from '@core/features/gym/sign-up-state';
import { EditFacilitySheet } from './EditFacilitySheet';
import { EditMembershipSheet } from './EditMembershipSheet';
import { EditStartDateSheet } from './EditStartDateSheet';
import { EquinoxAppRedirectSheet } from './EquinoxAppRedirectSheet';
import { EquinoxCreditSheet } from './EquinoxCreditSheet';
import { EquinoxEmailConfirmationSheet } from './EquinoxEmailConfirmationSheet';
import { EquinoxPassSheet } from './EquinoxPassSheet';
import { EquinoxSignupRequiredSheet } from './EquinoxSignupRequiredSheet';

export type GymSheet =
  | { name: EquinoxEditSheet | 'email' | 'credit' | 'pass' }
  | { name: 'signup'; isForClass?: boolean }
  | { name: 'appRedirect'; classLink: string };

export interface GymSheetProps {
  onClosed: () => void;
}

/** The sheet that is open. Each opens as soon as it is drawn. */
export default function GymSheets({ sheet, onClosed }: GymSheetProps & { sheet: GymSheet }) {
  switch (sheet.name) {
    case 'club':
      return <EditFacilitySheet onClosed={onClosed} />;
    case 'membership':
      return <EditMembershipSheet onClosed={onClosed} />;
    case 'startDate':
      return <EditStartDateSheet onClosed={onClosed} />;
    case 'email':
      return <EquinoxEmailConfirmationSheet onClosed={onClosed} />;
    case 'credit':
      return <EquinoxCreditSheet onClosed={onClosed} />;
    case 'pass':
      return <EquinoxPassSheet onClosed={onClosed} />;
    case 'signup':
      return <EquinoxSignupRequiredSheet isForClass={sheet.isForClass} onClosed={onClosed} />;
    case 'appRedirect':
      return <EquinoxAppRedirectSheet classLink={sheet.classLink} onClosed={onClosed} />;
  }
}
