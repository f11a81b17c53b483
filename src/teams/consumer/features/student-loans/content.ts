import type { PointsOption } from '@core/features/rent-credits/content';
import { graphql } from '@core/services/content/graphql';

interface Picture {
  responsiveImage?: { src: string; alt?: string | null } | null;
}

interface StudentLoansContent {
  gettingStartedImage?: Picture | null;
  providerCarousel?: Picture[];
  options?: PointsOption | null;
}

export const PWP_STUDENT_LOANS_QUERY = graphql<{ pwpStudentLoan?: StudentLoansContent | null }>(`
  query pwpStudentLoansQuery {
    pwpStudentLoan {
      gettingStartedImage { responsiveImage(imgixParams: { fm: png, w: 300, fit: fill }) { ...Image } }
      providerCarousel { responsiveImage(imgixParams: { fm: png, w: 250, fit: fill }) { ...Image } }
      options { min mid max }
    }
  }
  fragment Image on ResponsiveImage { src width height alt base64 }
`);
