import { SegmentSection, trackEvent } from '@core/services/analytics/session-analytics';

export const StudentLoansTrackingEvents = {
  VIEW_LANDING_PAGE: 'view-student-loans-landing-page',
  VIEW_STUDENT_LOANS_LIST: 'view-student-loans-list',
  CLICK_FIND_STUDENT_LOANS: 'click-find-student-loans',
  CLICK_OPEN_PWP_STUDENT_LOAN: 'click-open-pwp-for-student-loan',
  SUCCESS_REDEEM_PWP_STUDENT_LOAN: 'success-redeem-pwp-for-student-loan',
  ERROR_REDEEM_PWP_STUDENT_LOAN: 'error-redeem-pwp-for-student-loan',
} as const;

const trackerFor =
  (screen: string) => (kind: string, event: keyof typeof StudentLoansTrackingEvents, metadata?: object) =>
    void trackEvent(kind, {
      code: StudentLoansTrackingEvents[event],
      section: SegmentSection.STUDENT_LOANS,
      screen,
      ...(metadata && { metadata }),
    });

export const trackLoanList = trackerFor('student-loans');
export const trackLoanPayment = trackerFor('pay-student-loan-screen');
