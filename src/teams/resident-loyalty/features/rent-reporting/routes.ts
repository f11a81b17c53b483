import type { StepDefinition } from '@core/features/rent-reporting/types';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RentReportingView: undefined;
    RentReportingFaq: undefined;
    RentReportingDetails: undefined;
    RentReportingHistory: undefined;
    /** A link carries `stepId` at most. */
    RentReportingPaymentVerificationFlow:
      | { stepId?: string; stepData?: StepDefinition; selectedBankAccount?: WalletBankAccount }
      | undefined;
    RentReportingSuccess: { enrollmentId: string } | undefined;
    RentReportingEnroll: { title?: string } | undefined;
    CreditBoostModal: undefined;
    CreditScoreScreen: undefined;
  }
}

export const rentReportingRoutes: RouteEntry[] = [
  {
    name: 'RentReportingView',
    path: ScreenPaths.RentReportingView,
    getComponent: lazyScreen(() => import('./screens/RentReportingViewScreen')),
  },
  {
    name: 'RentReportingFaq',
    path: ScreenPaths.RentReportingFaq,
    getComponent: lazyScreen(() => import('./screens/RentReportingFaqScreen')),
  },
  {
    name: 'RentReportingDetails',
    path: ScreenPaths.RentReportingDetails,
    getComponent: lazyScreen(() => import('./screens/RentReportingDetailsScreen')),
  },
  {
    name: 'RentReportingHistory',
    path: ScreenPaths.RentReportingHistory,
    getComponent: lazyScreen(() => import('./screens/RentReportingHistoryScreen')),
  },
  {
    name: 'RentReportingPaymentVerificationFlow',
    path: ScreenPaths.RentReportingPaymentVerificationFlow,
    linkParams: { stepId: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/RentReportingPaymentVerificationFlowScreen')),
  },
  {
    name: 'RentReportingSuccess',
    path: ScreenPaths.RentReportingSuccess,
    linkParams: { enrollmentId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/RentReportingSuccessScreen')),
  },
  {
    name: 'RentReportingEnroll',
    path: ScreenPaths.RentReportingEnroll,
    getComponent: lazyScreen(
      () => import('./screens/RentReportingEnrollScreen'),
      () => import('./screens/RentReportingSuccessScreen'),
    ),
  },
  {
    name: 'CreditBoostModal',
    path: ScreenPaths.CreditBoostModal,
    getComponent: lazyScreen(() => import('../credit-score/screens/CreditBoostModalScreen')),
    options: { presentation: 'modal' },
  },
  {
    name: 'CreditScoreScreen',
    path: ScreenPaths.CreditScoreScreen,
    getComponent: lazyScreen(() => import('../credit-score/screens/CreditScoreScreen')),
  },
];
