import type { EquinoxEditSheet } from '@core/features/gym/sign-up-state';

export type GymSheet =
  { name: EquinoxEditSheet | 'entry' | 'email' | 'signupRequired' } | { name: 'appRedirect'; classLink: string };

export interface GymSheetProps {
  onClosed: () => void;
}

// TODO(gym): the sheets.
export default function GymSheets(_props: GymSheetProps & { sheet: GymSheet; onOpen: (sheet: GymSheet) => void }) {
  return null;
}
