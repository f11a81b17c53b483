import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    StudentLoans: undefined;
    PayStudentLoan: { accountId: string };
    /** In dollars. A link carries neither value. */
    PayStudentLoanSuccess: { paymentAmount: number; loanName: string } | undefined;
  }
}

export const studentLoansScreens: RouteEntry[] = [
  {
    name: 'StudentLoans',
    path: ScreenPaths.StudentLoans,
    getComponent: lazyScreen(() => import('./screens/StudentLoansScreen')),
  },
  {
    name: 'PayStudentLoan',
    path: ScreenPaths.PayStudentLoan,
    getComponent: lazyScreen(
      () => import('./screens/PayStudentLoanScreen'),
      () => import('./screens/PayStudentLoanSuccessScreen'),
    ),
  },
  {
    name: 'PayStudentLoanSuccess',
    path: ScreenPaths.PayStudentLoanSuccess,
    getComponent: lazyScreen(() => import('./screens/PayStudentLoanSuccessScreen')),
  },
];
